type Node = { next?: Map<unknown, Node>; result?: { value: unknown } };

/** Calls `create` once for each list of arguments, which are compared by identity, and keeps what it gave for good. */
export function remember<Args extends readonly unknown[], Result>(create: (...args: Args) => Result): (...args: Args) => Result {
  const root: Node = {};
  return (...args) => {
    let node = root;
    for (const arg of args) {
      node.next ??= new Map();
      let next = node.next.get(arg);
      if (!next) node.next.set(arg, (next = {}));
      node = next;
    }
    node.result ??= { value: create(...args) };
    return node.result.value as Result;
  };
}
