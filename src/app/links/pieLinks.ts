import { z } from 'zod';
import { call } from '@/core/centralStore/effects';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow, startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { canHoldPies, getAreInstitutionalPiesEnabled, getIsAccountTradingTypeEligibleForPies } from '@/features/instruments/pieEligibility';
import { openCreatePieFlowFromLink } from '@/features/pie-creation/openCreatePieFlowFromLink';
import { ensureAccountCanHoldPies, tellWhichAccountHoldsPies } from '@/features/pies/ensureAccountCanHoldPies';
import { useGetInstitutionalPieGroup } from '@/features/pies/institutionalPieEndpoints';
import { openPieFromLink } from '@/features/pies/openPieFromLink';
import { fetchAndConsumeSharedPie } from '@/features/social/fetchSocialPies';
import { sharedPieScreen } from '@/features/social/sharedPieScreen';
import { getIsSharedPieInFront } from '@/features/social/socialPies';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { ensureIsCustomerReadyToDeposit } from '@/store/onboarding/readyToTrade';
import { switchAccount } from '@/store/session/switchAccount';
import { LinkIdSchema, getLinkSource, getLinkTarget, readLinkParams } from './links';

/** A pie of the community, shown in an account that can hold it. */
export function* handleSharedPie(link: URL) {
  const publicId = getLinkTarget(link);
  if (!publicId) return;
  startGlobalLoader('with-mask');
  try {
    if (!getIsAccountTradingTypeEligibleForPies()) {
      const accounts = yield* call(retrieveCustomerAccounts);
      if (!accounts.ok) return accounts.error.handle();
      const account = [...(accounts.data?.LIVE ?? []), ...(accounts.data?.DEMO ?? [])].find(({ tradingType }) => canHoldPies(tradingType));
      if (!account) return tellWhichAccountHoldsPies();
      const { id: accountId, type: subSystem } = account;
      if (!(yield* call(switchAccount, { type: 'by-account-id', accountId, subSystem, sourceUI: 'deep-link' }))) return;
    }
    const pie = yield* call(fetchAndConsumeSharedPie, { publicId });
    if (!pie || getIsSharedPieInFront(pie.id)) return;
    yield* call(sharedPieScreen.open, { pieId: pie.id, shouldGoToComments: false, source: 'share-link' }, { strategy: 'modal' });
  } finally {
    stopGlobalLoader('with-mask');
  }
}

export function* handleOpenPie(link: URL) {
  const text = z.string().optional();
  const params = readLinkParams(link, { id: text, navigation: text, tradingType: text });
  yield* call(openPieFromLink, { ...params, sourceUI: getLinkSource(link) });
}

/** A ready-made pie, to be copied. */
export function* handleCreateInstitutionalPie(link: URL) {
  const id = readLinkParams(link, { id: LinkIdSchema })?.id;
  if (id === undefined) return;
  if (!getAreInstitutionalPiesEnabled()) return showAlert(translate('BusinessException.notAvailableForDealer'));
  if (!ensureAccountCanHoldPies()) return;
  // Right after a log-in nobody knows yet whether the first deposit is what comes next.
  yield* call(() => coverWhileSlow(accountProgress.get()));
  if (!ensureIsCustomerReadyToDeposit('pies')) return;
  const payload = { path: { groupId: id }, query: {} };
  const group = yield* call(() => coverWhileSlow(useGetInstitutionalPieGroup.execute(payload)));
  if (!group.ok) return group.error.handle();
  if (!group.data) return;
  yield* call(openCreatePieFlowFromLink, {
    mode: 'copy-institutional-pie',
    institutionalPieGroup: { id, selectedPieId: group.data.defaultPieId },
    sourceUI: getLinkSource(link),
  });
  void useGetInstitutionalPieGroup.execute(payload, { staleAfterMs: 0 });
}
