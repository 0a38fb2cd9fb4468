import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { round } from '@/core/util/rounding';
import { useEquityPositionForInstrument } from '@/store/account/positions';

export function EquityInstrumentInvestmentReturnFlyoutContent({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  const colors = useColors();
  const format = useAccountCurrencyFormatter('precision-2', 'exceptZero');
  const position = useEquityPositionForInstrument(ticker);
  if (!position) return null;
  const { ppl, fxPpl } = position;
  const parts = { price: round(ppl - (fxPpl ?? 0), 2), currency: fxPpl ?? 0, total: ppl };
  return (
    <FlyoutScrollView contentContainerStyle={{ padding: 20, gap: 14 }}>
      {Object.entries(parts).map(([name, value]) => (
        <KeyValueItem.HorizontalV2
          key={name}
          keyText={translate(`EquityPosition.return.${name}`)}
          valueText={format(value)}
          valueColor={colors[getThemeColorNameForNumber(value, 2, 'text1')]}
        />
      ))}
    </FlyoutScrollView>
  );
}
