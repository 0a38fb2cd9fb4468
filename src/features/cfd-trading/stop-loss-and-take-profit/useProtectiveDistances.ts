import { useCallback, useState } from 'react';
import { type ProtectedTrade, type ProtectiveDistances, type ProtectiveKind, isProtectiveOrderAllowed } from './protectiveOrders';

export const protectiveKinds = ['take-profit', 'stop-loss', 'trailing-stop'] as const;

/** The ticket's protective orders: as they were at first, until the customer changes them. What is `kept` has been allowed once. */
export function useProtectiveDistances(trade: ProtectedTrade | undefined, initial: ProtectiveDistances, kept: ProtectiveDistances) {
  const [changed, setChanged] = useState<ProtectiveDistances>({});
  const distances = { ...initial, ...changed };
  const changeDistance = useCallback(
    (distance: number | undefined, kind: ProtectiveKind) => setChanged((before) => ({ ...before, [kind]: distance })),
    [],
  );
  const wrong =
    trade && protectiveKinds.find((kind) => distances[kind] !== kept[kind] && !isProtectiveOrderAllowed(kind, trade, distances[kind]));
  return { distances, changeDistance, wrong };
}
