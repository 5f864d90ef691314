#pragma once

#include "Engine/Objects/SceneObject.h"
#include "Mission/PathFinding/IPathfindManager.h"

#include <memory>

class NavAgent;

// Lends a few agents, which plan but never move, to those who ask for ways: one for a request, the oldest one first.
class PathfindManager final : public Component, public IPathfindManager
{
public:
    void PostResolved() override;
    void Frame() override;

    bool CreatePathRequest(int id, const Vector3& from, const Vector3& toPoint, RequestAgent agent) override;
    bool GetPointsFromPathRequest(int id, std::vector<Vector3>& points) override;
    bool RemovePathRequest(int id) override;

    void Describe(Fields& fields) override;

private:
    struct Request
    {
        enum class State
        {
            Waiting,
            Running,
            Complete, // there are points
            Broken    // no ground near its start
        };

        int ownerId = 0;
        Vector3 from;
        Vector3 targetPoint;
        std::vector<Vector3> points;
        Ref<NavAgent> agent; // while it runs, and until it is taken back
        State state = State::Waiting;
        bool isWanted = true;    // its owner may still ask for it
        double removeTime = 0.0; // seconds since the scene was loaded; it is forgotten then
    };

    Request* Find(int ownerId) const;
    double NewRemoveTime() const;
    void CollectWork();
    void StartNext();
    void Start(Request& request, NavAgent& agent);
    void ForgetExpired();
    void ForgetUnused();
    static void TakeBackAgent(Request& request);

    // Set by designers
    std::vector<Ref<NavAgent>> navMeshAgentsCars;
    int updateRequestAveryoneFrame = 3; // works in each frame whose number this divides
    float requestLifetime = 5.0f;       // seconds

    std::vector<std::unique_ptr<Request>> requests; // the oldest first
    std::vector<std::unique_ptr<Request>> spares;   // for later ones
};
