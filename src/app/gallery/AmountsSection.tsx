import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount, CurrencyAmountSkeleton } from '@/core/ui/CurrencyAmount';
import { LegacyCurrencyAmount } from '@/core/ui/legacy/LegacyCurrencyAmount';

export function AmountsSection() {
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 16 }}>
      <CurrencyAmount.ExtraLarge value={12345.67} currency="GBP" precision={2} />
      <CurrencyAmountSkeleton.ExtraLarge />
      <CurrencyAmount.Large value={-98.5} currency="EUR" precision={2} color="negative" />
      <CurrencyAmount.Large value={250} currency="USD" precision={2} signDisplay="exceptZero" color="positive" />
      <CurrencyAmountSkeleton.Large />
      <CoreView width={200} backgroundColor="altBackground">
        <CurrencyAmount.Large value={123456789.99} currency="GBP" precision={2} />
      </CoreView>
      <LegacyCurrencyAmount size="title-max" value={1234.5} currency="GBP" precision={2} />
      <LegacyCurrencyAmount size="extra-large" value={1.23456} currency="USD" precision={5} insignificantDigits={2} />
      <LegacyCurrencyAmount size="title" value={1234.5} currency="GBP" precision={2} sign="exceptZero" color="positive" />
      <LegacyCurrencyAmount size="title-lite" value={1234.5} currency="GBP" precision={2} lowercaseOnly />
    </CoreScrollView>
  );
}
