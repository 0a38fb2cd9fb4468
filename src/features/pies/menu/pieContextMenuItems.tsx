/*
 * Defines the entries of a pie's context menu, in the order in which they appear, and the way a
 * pie is deleted. An entry is a bundle of hooks that the menu's row calls with the pie's id; most
 * lead to a screen or dispatch an action of the pies slice. Entries that change the pie's money or
 * slices share whileFree, which disables them during a running action and says which one it is.
 * Deleting has rules of its own, and asks the customer after a fresh look at the pie.
 */
import type { ComponentType } from 'react';
import { useReduxAction } from '@/core/centralStore/centralStore';
import type { Translate } from '@/core/l10n/translate';
import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { Icon } from '@/core/ui/Icon';
import { MoneyTypeInvestImage, MoneyTypeWithdrawImage } from '@/core/ui/images/badgeImages';
import { useEventCallback } from '@/core/util/hooks';
import { awaitBriefly } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { pieHistoryScreen } from '@/features/history/pieHistoryScreens';
import { pieDuplicateScreen, piePersonaliseScreen } from '@/features/pie-creation/pieIdentityScreens';
import { pieImportExportSelectInstrumentsScreen } from '@/features/pie-creation/pieImportExportScreens';
import { updatePieSlicesScreen } from '@/features/pie-creation/updatePieSlicesScreen';
import { watchForLeaving } from '@/store/account/leftAccount';
import { useAccountType } from '@/store/customer/customer';
import { useIsSocialVisibleStore } from '@/store/customer/useIsSocialVisibleStore';
import { fetchAllPies, fetchPie } from '../fetchPies';
import { getPieActionInProgressText } from '../pieActions';
import { getPieEnd } from '../pieEnd';
import { useDeletePie } from '../pieEndpoints';
import { extractShouldDisplayPieRebalanceOption } from '../pieFacts';
import { pieRebalanceScreen } from '../pieRebalanceScreens';
import { piesSlice } from '../piesSlice';
import {
  getHasPie,
  getIsPieActionInProgress,
  getPieActionType,
  getPieName,
  getPieRecurringPayment,
  useIsInstitutionalPie,
  useIsPieActionInProgress,
  usePie,
  usePieHoldings,
  usePieResult,
} from '../pieStore';

/**
 * A plain function is started without being awaited before the menu closes. The object forms are
 * awaited, and their isLoading shows on the row and blocks the press.
 */
type PressHandler = (() => void) | { open: () => unknown; isLoading: boolean } | { toggle: () => unknown; isLoading: boolean };

/** Its hooks are called while the menu draws. */
export type PieContextMenuItem = {
  /**
   * Also the row's key and the end of its test ID, so it has to be unique among the entries.
   */
  id: string;
  useTitle: (translate: Translate, pieId: PieId) => string;
  useOnItemPress: (pieId: PieId) => PressHandler;
  /** Lets a disabled entry say why it is. */
  useOnDisableItemPress?: (pieId: PieId) => () => void;
  useIsVisible: (pieId: PieId) => boolean;
  useIsDisabled: (pieId: PieId) => boolean;
  useIsLoading?: (pieId: PieId) => boolean;
  LeftColumnComponent: ComponentType;
};

/** Says which action the pie is busy with. */
export const useShowPieActionInProgressAlert = (pieId: PieId) =>
  useEventCallback(() => showAlert(getPieActionInProgressText(getPieActionType(pieId))));

/**
 * Makes a component, so it is called once for an entry while the module loads. Calling it during a
 * render would give React a new component type each time and remount the icon.
 */
const icon = (name: string) => () => <Icon name={name} size={24} containerSize={32} color="icon" />;
const always = () => true;
const SOURCE = 'pie-context-menu';

/** Waits for the action that runs. */
const whileFree = { useIsDisabled: useIsPieActionInProgress, useOnDisableItemPress: useShowPieActionInProgressAlert } as const;

/**
 * Neither shares nor cash. Holdings or a result that the store doesn't have count as nothing, so a
 * pie that isn't loaded is empty here. A slice with a quantity of 0 doesn't make a pie full, but
 * cash of 0.01 alone does.
 */
const useIsPieEmpty = (pieId: PieId): boolean => {
  const holdsShares = usePieHoldings(pieId)?.some(({ ownedQuantity }) => ownedQuantity > 0);
  const hasCash = (usePieResult(pieId)?.cash ?? 0) > 0;
  return !holdsShares && !hasCash;
};

/** Shares between the pie and the rest of the account. */
const createMoveItem = (mode: 'import' | 'export'): PieContextMenuItem => ({
  id: mode,
  useTitle: (t) => t(`create-pie.${mode}`),
  useOnItemPress: (pieId) => pieImportExportSelectInstrumentsScreen.useOpen({ mode, pieId, sourceUI: SOURCE }),
  // The hook stands first so that it runs in both modes. An empty pie can still take shares in,
  // but has none to give.
  useIsVisible: (pieId) => !useIsPieEmpty(pieId) || mode === 'import',
  ...whileFree,
  LeftColumnComponent: icon(`pie-history-${mode}`),
});

export const pieContextMenuItems: readonly PieContextMenuItem[] = [
  {
    id: 'invest',
    useTitle: (t) => t('AutoInvest.addTakeOutFunds.add'),
    useOnItemPress(pieId) {
      const open = useReduxAction(piesSlice.actions.openInvest);
      return () => open({ pieId, sourceUI: SOURCE });
    },
    useIsVisible: always,
    ...whileFree,
    LeftColumnComponent: MoneyTypeInvestImage,
  },
  {
    id: 'withdraw',
    useTitle: (t) => t('AutoInvest.addTakeOutFunds.takeOut'),
    useOnItemPress(pieId) {
      const open = useReduxAction(piesSlice.actions.openWithdraw);
      return () => open({ pieId, sourceUI: SOURCE });
    },
    // Cash alone is enough to withdraw, even when no slice owns a share.
    useIsVisible: (pieId) => !useIsPieEmpty(pieId),
    ...whileFree,
    LeftColumnComponent: MoneyTypeWithdrawImage,
  },
  {
    id: 'edit',
    useTitle: (t) => t('UIControls.editInvestments'),
    useOnItemPress: (pieId) => updatePieSlicesScreen.useOpen({ pieId, updateMode: 'manual', sourceUI: SOURCE }),
    useIsVisible: always,
    ...whileFree,
    LeftColumnComponent: icon('edit-size-default'),
  },
  {
    id: 'personalise',
    useTitle: (t) => t('UIControls.personalise'),
    useOnItemPress: (pieId) => piePersonaliseScreen.useOpen({ pieId, sourceUI: SOURCE }),
    useIsVisible: always,
    useIsDisabled: () => false,
    LeftColumnComponent: icon('pies-fill-no'),
  },
  {
    id: 'rebalance',
    useTitle: (t) => t('UIControls.rebalance'),
    useOnItemPress: (pieId) => pieRebalanceScreen.useOpen({ pieId, sourceUI: SOURCE }),
    // Visibility follows the pie itself, so the entry comes and goes as the pie in the store
    // changes.
    useIsVisible: (pieId) => extractShouldDisplayPieRebalanceOption(usePie(pieId)),
    ...whileFree,
    LeftColumnComponent: icon('pie-history-rebalance'),
  },
  createMoveItem('import'),
  createMoveItem('export'),
  {
    id: 'history',
    useTitle: (t) => t('pie-history.title'),
    useOnItemPress: (pieId) => pieHistoryScreen.useOpen({ pieId }),
    useIsVisible: always,
    useIsDisabled: () => false,
    LeftColumnComponent: icon('history'),
  },
  {
    id: 'sharing',
    useTitle: (t) => t('UIControls.sharing'),
    useOnItemPress(pieId) {
      const open = useReduxAction(piesSlice.actions.openPieSocialScreen);
      return () => open({ pieId, sourceUI: SOURCE });
    },
    // A practice account has no part in the community, and a ready-made pie isn't the customer's to show.
    useIsVisible(pieId) {
      const isReadyMade = useIsInstitutionalPie(pieId);
      const isLive = useAccountType() === 'LIVE';
      // The store's hook comes first in the chain: behind isLive it would be skipped for other
      // accounts, and the number of hooks would change between renders.
      return useIsSocialVisibleStore() && isLive && !isReadyMade;
    },
    useIsDisabled: () => false,
    LeftColumnComponent: icon('social'),
  },
  {
    id: 'duplicate',
    useTitle: (t) => t('UIControls.duplicate'),
    useOnItemPress: (pieId) => pieDuplicateScreen.useOpen({ pieId, sourceUI: SOURCE }),
    useIsVisible: always,
    useIsDisabled: () => false,
    LeftColumnComponent: icon('copy'),
  },
  {
    id: 'csv',
    useTitle: (t) => t('pies.menu.export-csv'),
    useOnItemPress(pieId) {
      const save = useReduxAction(piesSlice.actions.saveToCSV);
      return () => save({ pieId });
    },
    useIsVisible: always,
    useIsDisabled: () => false,
    LeftColumnComponent: icon('download-file'),
  },
  {
    id: 'delete',
    useTitle: (t) => t('pies.menu.delete'),
    useOnItemPress: (pieId) => () => askToDeletePie(pieId),
    useIsVisible: always,
    useIsDisabled(pieId) {
      // Its first orders may still run: what they buy is the pie's.
      const isBusy = useIsPieActionInProgress(pieId);
      // The busy state is read into a variable above because the right side of || is skipped for a
      // pie that isn't empty, and a hook may not be skipped. A pie with no shares, no cash and a
      // pending first investment is empty but busy, and so can't be deleted.
      return !useIsPieEmpty(pieId) || isBusy;
    },
    useOnDisableItemPress(pieId) {
      const explainAction = useShowPieActionInProgressAlert(pieId);
      // The state is read at the press, not at the last render. A running action is named first,
      // even if the pie holds shares as well; "not empty" is the answer only when nothing runs.
      return () =>
        getIsPieActionInProgress(pieId)
          ? explainAction()
          : showAlert({ title: translate('pies.delete.not-empty.title'), message: translate('pies.delete.not-empty.message') });
    },
    LeftColumnComponent: icon('delete'),
  },
];

/**
 * Resolves once the question is shown, not once the pie is deleted; the deletion hangs on the
 * destructive button. The refreshed pie isn't taken from the awaited result: the name and the
 * recurring payment are read from the store afterwards, so these reads must stay below the wait.
 */
async function askToDeletePie(pieId: PieId): Promise<void> {
  // Another device may have given it a plan.
  const [end] = await continuePress(Promise.all([getPieEnd(pieId), awaitBriefly(fetchPie(pieId, true))]));
  const name = getPieName(pieId) ?? '';
  // A missing warning is filtered out, so the message doesn't begin with an empty paragraph. With
  // one, the two texts stand a blank line apart.
  showAlert({
    title: translate('pies.delete.title', { pieName: name }),
    message: [end?.warning, translate(getPieRecurringPayment(pieId) ? 'pies.delete.message' : 'pies.delete.message.no-plan')]
      .filter(Boolean)
      .join('\n\n'),
    buttons: [
      { text: translate('UIControls.cancel'), style: 'cancel' },
      {
        text: translate('pies.menu.delete'),
        style: 'destructive',
        onPress: async () => {
          const stopLoader = startGlobalLoaderDebounced('with-mask', 500);
          try {
            // Set up before the request, so that it covers the whole time the deletion takes.
            const hasLeft = watchForLeaving(translate('pies.menu.delete'), name);
            const result = await useDeletePie.execute({ path: { pieId } });
            if (await hasLeft(result)) return;
            // It may be gone all the same: no answer came, or another device was first.
            if (!result.ok) await fetchAllPies(true);
            // Asked again because the refetch above is another wait during which the customer may
            // have left the account.
            if (await hasLeft(result)) return;
            // A failed request counts as an error only if the pie is still in the store after the
            // refetch. If it has gone, the customer has what they wanted, and onDeleted runs just
            // as after a success.
            if (!result.ok && getHasPie(pieId)) result.error.handle();
            else end?.onDeleted?.();
          } finally {
            // Runs on the early returns too, so the mask can't outlast the deletion.
            stopLoader();
          }
        },
      },
    ],
  });
}
