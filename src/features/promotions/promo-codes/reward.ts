/*
 * Turns a promo response into the reward screen's title, subtitle and main button. The ticker
 * comes from the screen context, and the injected hooks resolve it to an instrument or report that
 * it couldn't be looked up yet. Title and subtitle both depend on that answer for shares, so their
 * conditions have to be changed together. Text keys are put together from the response's own
 * fields, which means that a new value there needs new texts.
 */
import { useFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useScreenContext } from '@/core/layout/screenProps';
import type { CoreButtonProps } from '@/core/ui/CoreButton';
import type { Instrument } from '@/features/instruments/instrument';
import { Customer } from '@/store/customer/customerActions';
import type { PromoResponse } from '../promoCodeEndpoints';
import { injectedPromoCodesAppDependencies } from '../promoCodes';

/** The share that the reward screen is about; nothing while the catalogue lacks it. */
export function usePromoCodeInstrument(): Instrument | undefined {
  const [{ ticker }] = useScreenContext<{ ticker?: string }>();
  return injectedPromoCodesAppDependencies.useInstrument(ticker);
}

/** The service has named a share that the catalogue couldn't be asked for yet: it is the customer's all the same. */
function useIsInstrumentMissing(): boolean {
  const [{ ticker }] = useScreenContext<{ ticker?: string }>();
  return injectedPromoCodesAppDependencies.useIsInstrumentMissing(ticker);
}

/** Nothing has been given yet: the customer has something to do first, be it in another account. */
export const isRewardAhead = ({ status }: Pick<PromoResponse, 'status'>): boolean =>
  status === 'NotEligibleYet' || status === 'SwitchToInvestRequired';

export function useRewardTitle(response: PromoResponse): string {
  const { programType, status, rewardType } = response;
  const translate = useDealerSpecificTranslate();
  const instrument = usePromoCodeInstrument();
  const isMissing = useIsInstrumentMissing();
  if (programType === 'PromoInterest') return translate('PromoCode.title.accepted');
  // A granted share normally waits for its instrument before it is called a success. If the
  // catalogue has none and doesn't report it missing either, a BonusAttributed share gets the
  // general not-eligible-yet title, which goes with the noInstrument body below.
  const isGranted = status === 'BonusAttributed' || status === 'BonusAttributedOtherAccount';
  // A kind of reward that is new has no words of its own yet.
  if (isGranted && (rewardType !== 'share' || instrument || isMissing)) {
    return translate([`PromoCode.title.${rewardType}.success`, 'PromoCode.title.accepted'], formatServiceValues(response.context)) ?? '';
  }
  // The specific key comes before the general one. Other statuses, such as SuspiciousAccount, go
  // straight to the general key.
  const specific = isRewardAhead(response) ? [`PromoCode.title.${rewardType}.not-eligible-yet`] : [];
  return translate([...specific, 'PromoCode.title.not-eligible-yet']) ?? '';
}

function getBodyKey(response: PromoResponse, hasInstrument: boolean, isMarketClosed: boolean): string | string[] {
  const { programType, status, rewardType, rewardStatus, triggerType } = response;
  // Has to come before the switch: this programme shares the status NotEligibleYet with the others
  // but has texts of its own, as in 'promo-interest.code.NotEligibleYet'.
  if (programType === 'PromoInterest') return `promo-interest.code.${status}`;
  switch (status) {
    case 'NotEligibleYet':
      // A step that is new has no words of its own yet.
      return [`PromoCode.body.not-eligible-yet.${triggerType}`, 'PromoCode.body.not-eligible-yet'];
    case 'SuspiciousAccount':
      return 'PromoCode.body.suspiciousAccount';
    case 'BonusAttributedOtherAccount':
      return `PromoCode.body.valueOrder.accepted.otherAccount.${rewardType}`;
    case 'SwitchToInvestRequired':
      return `PromoCode.body.accepted.switchToInvestRequired.${rewardType}`;
  }
  // Past the switch just BonusAttributed and NoAvailableInstrument are left, so this line sorts
  // out a share that can't be named before the ordinary texts of a granted reward.
  if (status === 'NoAvailableInstrument' || (rewardType === 'share' && !hasInstrument)) return 'PromoCode.body.accepted.noInstrument';
  const key = `PromoCode.body.${rewardStatus}.v2.${rewardType}`;
  // The market matters for shares alone: with an instrument and a closed market the key ends in
  // '.v2.share.marketClosed', while another type keeps its plain key.
  return rewardType === 'share' && isMarketClosed ? `${key}.marketClosed` : key;
}

/**
 * The check for a missing instrument stands first in its condition on purpose: it is a hook, and
 * behind the other tests it would run in some renders and not in others.
 */
export function useRewardSubtitle(response: PromoResponse): string {
  const translate = useTranslate();
  const instrument = usePromoCodeInstrument();
  const isMarketClosed = injectedPromoCodesAppDependencies.useIsMarketClosed(instrument);
  // Its words name the share.
  if (useIsInstrumentMissing() && response.rewardType === 'share' && response.status === 'BonusAttributed') return '';
  // Without an instrument the spread adds nothing, so the texts receive no instrument value at
  // all.
  const values = { ...(instrument && { instrument: instrument.fullName }), amountPrecision: 2 };
  const key = getBodyKey(response, instrument !== undefined, isMarketClosed);
  // A single key and a list of keys both end up as a flat list: 'a' becomes ['a'], and ['a', 'b']
  // stays as it is.
  return translate([key].flat(), formatServiceValues(response.context), values) ?? '';
}

/**
 * The cases are tried in order of precedence, the deposit first: a Referrals response waiting for
 * a first deposit offers that even to a customer who can invite friends. Undefined leaves the
 * button to the caller.
 */
export function usePromoCodeRewardPrimaryActionConfig(response: PromoResponse): CoreButtonProps | undefined {
  const { programType, status, triggerType } = response;
  const translate = useTranslate();
  const deposit = injectedPromoCodesAppDependencies.useStartDepositFlow();
  const canInvite = useFeaturesEdgeFlag((flags) => flags.bonusPrograms.inviteAFriend.eligible);
  // PromoInterest asks for a deposit whatever the trigger is; the other programmes do so for
  // 'first-deposit' only.
  if (status === 'NotEligibleYet' && (programType === 'PromoInterest' || triggerType === 'first-deposit')) {
    const sourceUI = programType === 'PromoCodes' ? 'promo-code' : 'promo-interest-code';
    return { text: translate('UIControls.refund'), onPress: () => deposit.start({ sourceUI }), loading: deposit.isLoading };
  }
  if (canInvite && programType === 'Referrals' && status !== 'SuspiciousAccount') {
    return { text: translate('UIControls.inviteFriends'), onPress: () => injectedPromoCodesAppDependencies.openInviteAFriendDashboard() };
  }
  // The schema allows this status for PromoCodes alone, so the invitation above can't take its
  // place.
  if (status !== 'SwitchToInvestRequired') return undefined;
  const invest = { type: 'by-trading-type', tradingType: 'EQUITY', subSystem: 'LIVE', sourceUI: 'promo-code-reward' } as const;
  return { text: translate('UIControls.switchToInvest'), onPress: () => Customer.actions.switchAccount(invest) };
}
