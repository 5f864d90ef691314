#include "Mission/PathFinding/PathfindManager.h"

#include "Engine/Navigation/NavAgent.h"
#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<PathfindManager> componentClass{"PathfindManager", Singleton};

void PathfindManager::Describe(Fields& fields)
{
    fields("navMeshAgentsCars", navMeshAgentsCars)("updateRequestAveryoneFrame", updateRequestAveryoneFrame);
    fields("requestLifetime", requestLifetime);
}

void PathfindManager::PostResolved()
{
    requests.clear();
    for (const Ref<NavAgent>& agent : navMeshAgentsCars)
    {
        agent->SetUpdatePosition(false);
        agent->SetUpdateRotation(false);
        agent->SetEnabled(false);
    }
}

// For owners

bool PathfindManager::CreatePathRequest(int id, const Vector3& from, const Vector3& toPoint, RequestAgent)
{
    if (RemovePathRequest(id))
        return false;
    if (spares.empty())
        spares.push_back(std::make_unique<Request>());
    requests.push_back(std::move(spares.back()));
    spares.pop_back();
    Request& request = *requests.back();
    request.ownerId = id;
    request.from = from;
    request.targetPoint = toPoint;
    request.state = Request::State::Waiting;
    request.isWanted = true;
    request.removeTime = NewRemoveTime();
    return true;
}

bool PathfindManager::GetPointsFromPathRequest(int id, std::vector<Vector3>& points)
{
    Request* request = Find(id);
    if (!request)
        return false;
    if (request->state != Request::State::Complete)
    {
        request->removeTime = NewRemoveTime();
        return false;
    }
    points = request->points;
    return true;
}

bool PathfindManager::RemovePathRequest(int id)
{
    Request* request = Find(id);
    if (request)
        request->isWanted = false;
    return request;
}

PathfindManager::Request* PathfindManager::Find(int ownerId) const
{
    const auto isOwners = [&](const auto& request) { return request->isWanted && request->ownerId == ownerId; };
    const auto found = std::ranges::find_if(requests, isOwners);
    return found != requests.end() ? found->get() : nullptr;
}

double PathfindManager::NewRemoveTime() const
{
    return Time::SinceSceneLoad() + requestLifetime;
}

// The work

void PathfindManager::Frame()
{
    if (Time::FrameCount() % std::max(updateRequestAveryoneFrame, 1) != 0)
        return;
    CollectWork();
    StartNext();
    ForgetExpired();
    ForgetUnused();
}

// At most one agent comes back at a time.
void PathfindManager::CollectWork()
{
    for (const auto& request : requests)
    {
        if (!request->agent)
            continue;
        if (!request->isWanted || request->state == Request::State::Complete)
            return TakeBackAgent(*request);
        if (request->agent->IsPathPending())
            continue;
        request->points = request->agent->Corners();
        request->state = Request::State::Complete;
    }
}

void PathfindManager::TakeBackAgent(Request& request)
{
    if (request.agent)
        request.agent->SetEnabled(false);
    request.agent = nullptr;
}

void PathfindManager::StartNext()
{
    const auto isWaiting = [](const auto& request)
    { return request->isWanted && request->state == Request::State::Waiting; };
    const auto isFree = [](const Ref<NavAgent>& agent) { return !agent->IsEnabled(); };
    const auto request = std::ranges::find_if(requests, isWaiting);
    const auto agent = std::ranges::find_if(navMeshAgentsCars, isFree);
    if (request != requests.end() && agent != navMeshAgentsCars.end())
        Start(**request, **agent);
}

void PathfindManager::Start(Request& request, NavAgent& agent)
{
    constexpr float searchRadius = 10.0f; // metres
    const std::optional<Vector3> start = NavMesh::NearestPoint(request.from, searchRadius, agent.AreaMask());
    if (!start)
    {
        request.state = Request::State::Broken;
        return;
    }
    agent.Object().SetPosition(*start);
    agent.SetEnabled(true);
    agent.SetDestination(request.targetPoint);
    request.agent = &agent;
    request.state = Request::State::Running;
}

void PathfindManager::ForgetExpired()
{
    const auto isExpired = [now = Time::SinceSceneLoad()](const auto& request)
    { return request->isWanted && request->removeTime < now && request->state != Request::State::Running; };
    const auto request = std::ranges::find_if(requests, isExpired);
    if (request == requests.end())
        return;
    (*request)->isWanted = false;
    TakeBackAgent(**request);
}

void PathfindManager::ForgetUnused()
{
    for (size_t i = requests.size(); i-- > 0;)
    {
        if (requests[i]->isWanted || requests[i]->agent)
            continue;
        spares.push_back(std::move(requests[i]));
        requests.erase(requests.begin() + static_cast<ptrdiff_t>(i));
    }
}
