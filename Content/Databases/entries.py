"""How scripts write the entries of a database."""
import json


def lines(entry, width):
    """The fields of an entry in lines of readable length."""
    text, line = "", "        {"
    fields = [json.dumps(name) + ": " + json.dumps(value) for name, value in entry.items()]
    for i, field in enumerate(fields):
        field += "}" if i == len(fields) - 1 else ","
        if len(line) + len(field) > width:
            text, line = text + line.rstrip() + "\n", "         "
        line += field + " "
    return text + line.rstrip()
