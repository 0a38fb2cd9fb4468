/*
 * Draws the title of the ticket from the direction and the instrument's name, with a warning line
 * below it for practice accounts and old prices. It draws nothing until both instrument and
 * direction are known.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import { useAsOf } from '@/core/l10n/useAsOf';
import { useTranslate } from '@/core/l10n/useTranslate';
import { usePricesAreOldSince } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import { getTradeTitleLocalizationKey } from '@/core/util/tradingDirection';
import { useAccountType } from '@/store/customer/customer';
import { getEquityTradeOrderDirection } from '../equityTradeSelectors';
import { useEquityTradeInstrument } from './equityTicketHooks';

/** "Buy Cadence Robotics", and whether it is only practice, or at old prices. */
export function EquityTradeScreenHeaderTitle() {
  const translate = useTranslate();
  const instrument = useEquityTradeInstrument();
  const direction = useReduxState(getEquityTradeOrderDirection);
  const isPractice = useAccountType() === 'DEMO';
  // What the money would buy is worked out from the last price.
  const asOf = useAsOf(usePricesAreOldSince());
  // Either part may be absent, and `filter` drops it before the join, so that no separator is left
  // over. A demo account with current prices gets the practice text alone; with neither part this
  // is an empty string, and the caption is left out.
  const notice = [isPractice && translate('SingleLogin.practiceMoney'), asOf].filter(Boolean).join(' · ');
  // Comes after the hooks on purpose: React needs the same hooks in the same order in each render,
  // so an earlier return would break the component once the instrument arrives.
  if (!instrument || !direction) return null;
  return (
    <CoreView alignItems="center">
      <CoreText.ContentTitle
        numberOfLines={1}
        maxFontSizeMultiplier={MostFontScaleInBars}
        textAlign="center"
        lineHeight="compact"
        role="heading"
        aria-level={1}
        plain
      >
        {translate(getTradeTitleLocalizationKey(direction), { name: instrument.fullName })}
      </CoreText.ContentTitle>
      {!!notice && (
        <CoreText.Caption color="warning" lineHeight="compact" maxFontSizeMultiplier={MostFontScaleInBars}>
          {notice}
        </CoreText.Caption>
      )}
    </CoreView>
  );
}
