/*
 * Holds the working copy of the shares for the editor and the components below it. Changes touch
 * only this state and reach no service. `slices` is who gets a share now, `removedSlices` the ids
 * to delete on saving, and `everybody` the fixed order that gives each person a lasting index.
 */
import { type ReactNode, createContext, useContext, useMemo, useState } from 'react';
import { round } from '@/core/util/rounding';
import type { AccountBeneficiary } from '../beneficiarySchemas';

type Slices = readonly AccountBeneficiary[];

type Context = {
  slices: Slices;
  removedSlices: readonly number[];
  slidingBeneficiaryId: number | undefined;
  /** As they were at first, also who has been removed: their place in it gives them their colour. */
  everybody: Slices;
  onSliceShareChange: (id: number, percent: number) => void;
  onSliceRemove: (id: number) => void;
  setSlidingBeneficiaryId: (id: number | undefined) => void;
  onNewBeneficiary: (slice: AccountBeneficiary) => void;
  setSlices: (change: (slices: Slices) => Slices) => void;
};

const AccountBeneficiariesAdjustAllocationContext = createContext<Context | null>(null);

/** Holds who is to get how much, until the customer saves it. */
export function AccountBeneficiariesAdjustAllocationContextProvider({
  initialSlices = [],
  children,
}: {
  initialSlices?: Slices;
  children: ReactNode;
}) {
  const [slices, setSlices] = useState(initialSlices);
  const [removedSlices, setRemovedSlices] = useState<readonly number[]>([]);
  // Share changes and removals leave this list alone, so it also serves as the state the stored
  // list is compared with before saving.
  const [everybody, setEverybody] = useState(initialSlices);
  const [slidingBeneficiaryId, setSlidingBeneficiaryId] = useState<number>();
  const value = useMemo<Context>(
    () => ({
      slices,
      removedSlices,
      slidingBeneficiaryId,
      everybody,
      setSlidingBeneficiaryId,
      setSlices,
      onSliceShareChange(id, percent) {
        // Four decimal places keep hundredths of a percent: 12.34 becomes 0.1234.
        const allocation = round(percent / 100, 4);
        setSlices((current) => current.map((slice) => (slice.id === id ? { ...slice, allocation } : slice)));
      },
      onSliceRemove(id) {
        setSlices((current) => current.filter((slice) => slice.id !== id));
        // Newcomers are listed as well, since the service already has them and must be told to
        // delete them.
        setRemovedSlices((current) => [...current, id]);
      },
      onNewBeneficiary(slice) {
        setSlices((current) => [slice, ...current]);
        // Added at the end here though first in `slices`: C joining A and B is shown as C, A, B,
        // while A and B keep indexes 0 and 1 and so their colours.
        setEverybody((current) => [...current, slice]);
      },
    }),
    [slices, removedSlices, slidingBeneficiaryId, everybody],
  );
  return (
    <AccountBeneficiariesAdjustAllocationContext.Provider value={value}>{children}</AccountBeneficiariesAdjustAllocationContext.Provider>
  );
}

export function useAccountBeneficiariesAdjustAllocation(): Context {
  const context = useContext(AccountBeneficiariesAdjustAllocationContext);
  // The context is null outside the provider, which ends in the error below instead of a failure
  // somewhere later.
  if (context) return context;
  throw new Error('useAccountBeneficiariesAdjustAllocation must be used within an AccountBeneficiariesAdjustAllocationContextProvider');
}
