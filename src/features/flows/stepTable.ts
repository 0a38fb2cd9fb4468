import type { FlowId, FlowStepId } from './flowDefinitions';

/** A way on, and when it is taken; always without a condition. */
type Way<Name, Facts> = readonly [to: Name, when?: (facts: Facts) => boolean];

/**
 * A flow as one table, from its first step to its last: each step with every way on, of which the first that is open is taken. What
 * a step does stands elsewhere; what follows it stands here alone.
 */
export const createStepTable =
  <Facts, Row extends object, Flow extends FlowId>(flow: Flow) =>
  <const Name extends string>(rows: Record<Name, Row & { next?: readonly Way<NoInfer<Name>, Facts>[] }>) => {
    const names = Object.keys(rows) as Name[];
    const toStepId = (name: Name) => `${flow}-step-${name}` as const;
    const getNext = (name: Name, facts: Facts): Name | undefined => rows[name].next?.find(([, when]) => !when || when(facts))?.[0];
    return {
      rows,
      names,
      toStepId,
      toName: (step: FlowStepId) => step.slice(toStepId('' as Name).length) as Name,
      getNext,
      /** The steps from one to another as they follow from the facts, both included. */
      getWay(from: Name, to: Name, facts: Facts): Name[] {
        const way: Name[] = [];
        for (let name: Name | undefined = from; name && !way.includes(name); name = name === to ? undefined : getNext(name, facts)) {
          way.push(name);
        }
        return way;
      },
      definition: {
        id: flow,
        steps: names.map(toStepId),
        connections: Object.fromEntries(names.map((name) => [toStepId(name), (rows[name].next ?? []).map(([to]) => toStepId(to))])),
      },
    };
  };
