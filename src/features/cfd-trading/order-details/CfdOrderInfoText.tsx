import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useCfdTradeTotalClosingCost } from '../ticket/cfdTradeStore';
import { cfdIndicativeClosingCostsFlyout } from './cfdIndicativeClosingCostsFlyout';
import { cfdOrderDetailsFlyout } from './cfdOrderDetailsFlyout';

type Props = Pick<CoreTextProps, 'onPress' | 'testID'> & { children: string };

/** At the foot of the ticket: leads to the figures behind it. */
export function CfdOrderInfoText(props: Props) {
  return (
    <CoreView justifyContent="flex-end" flexShrink={1}>
      <CoreText.DescriptionStrong {...props} textAlign="center" monospacedDigits lineHeight="compact" color="text2" underline />
    </CoreView>
  );
}

export function CfdIndicativeClosingCostsText() {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  const cost = useCfdTradeTotalClosingCost();
  return (
    <CfdOrderInfoText onPress={() => void cfdIndicativeClosingCostsFlyout.open()} testID="indicative-closing-costs-link">
      {translate('label.indicative-closing-costs-value', { totalClosingCost: cost === undefined ? '–' : format(cost) })}
    </CfdOrderInfoText>
  );
}

export function CfdOrderDetailsText() {
  const translate = useTranslate();
  return (
    <CfdOrderInfoText onPress={() => void cfdOrderDetailsFlyout.open()} testID="order-details-link">
      {translate('UIControls.orderDetails')}
    </CfdOrderInfoText>
  );
}
