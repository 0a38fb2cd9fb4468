import type { PressAction } from '@/core/ui/pressAction';
import { EmptyArray } from '@/core/util/empty';
import { notBuilt } from '@/core/util/notBuilt';
import type { PotItemType } from './potItems';

export type PotAction = 'deposit' | 'move-cash' | 'withdraw';

/** What the account's cash is shown as, with what a press on each opens. */
export const usePortfolioPotItems = (_options: { sourceUI: string }) =>
  notBuilt('the pots of an account', {
    data: EmptyArray as readonly { type: PotItemType; onPress: PressAction }[],
    error: null as unknown,
    isLoadingWithFallbackData: false,
    refresh: () => {},
  });

type PotTileProps = { type: PotItemType; variant: 'normal'; onPress?: PressAction; isLoading?: boolean; value?: number };
export const PotTile = (_props: PotTileProps) => notBuilt('a pot', null);

type PotActionButtonsProps = { buttons: readonly PotAction[]; sourceUI: string; isLoading?: boolean; hideScrollArrows?: boolean };
export const PotActionButtons = (_props: PotActionButtonsProps) => notBuilt("what can be done with a pot's money", null);
