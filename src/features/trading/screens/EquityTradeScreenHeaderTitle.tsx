import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { getTradeTitleLocalizationKey } from '@/core/util/tradingDirection';
import { useAccountType } from '@/store/customer/customer';
import { useEquityTradeInstrument } from '../equityTicketHooks';
import { getEquityTradeOrderDirection } from '../equityTradeSelectors';

/** "Buy Cadence Robotics", and whether it is only practice. */
export function EquityTradeScreenHeaderTitle() {
  const translate = useTranslate();
  const { warning } = useColors();
  const instrument = useEquityTradeInstrument();
  const direction = useReduxState(getEquityTradeOrderDirection);
  const isPractice = useAccountType() === 'DEMO';
  if (!instrument || !direction) return null;
  return (
    <CoreView alignItems="center">
      <CoreText.ContentTitle numberOfLines={1} textAlign="center" lineHeight="compact" role="heading" plain>
        {translate(getTradeTitleLocalizationKey(direction), { name: instrument.fullName })}
      </CoreText.ContentTitle>
      {isPractice && (
        <CoreText.Caption color={warning} lineHeight="compact">
          {translate('SingleLogin.practiceMoney')}
        </CoreText.Caption>
      )}
    </CoreView>
  );
}
