/*
 * Renders the texts and sections that explain spare change investing: a description of the
 * rounding, a choice of multiplier with estimated earnings, and a worked breakdown. The components
 * keep no state of their own: the multiplier comes in through props, and a press goes back out
 * through the callback. Amounts that are multiplied or added here are rounded to 2 decimals before
 * they are formatted.
 */
import { useAccountCurrencyFormatter, useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { HorizontalSeparator } from '@/core/ui/separators';
import { round } from '@/core/util/rounding';
import type { EstimatedEarnings, RoundUpsTerms } from '../../roundUpsEndpoints';

type DescriptionOptions = { roundingNearestMultiple: number; currency: string; withLearnMore?: boolean };

/**
 * The multiple picks the wording: 1 or less takes a text chosen by currency, while 10, say, takes
 * the general text with 10 as its formatted amount.
 */
export function useSpareChangeDescriptionText({ roundingNearestMultiple, currency, withLearnMore }: DescriptionOptions): string {
  const t = useTranslate();
  const format = useCurrencyFormatter('integer', currency);
  const ofCurrency = roundingNearestMultiple > 1 ? undefined : t(`cards.round-ups.invest-spare-change.description.${currency}.v2`);
  // The general text also steps in when the lookup by currency gives null or undefined. The
  // multiple may then be below 1, and Math.max makes the text name 1 instead of 0.
  const text =
    ofCurrency ?? t('cards.round-ups.invest-spare-change.description-multiple', { amount: format(Math.max(1, roundingNearestMultiple)) });
  return withLearnMore ? `${text} ${t('cards.round-ups.invest-spare-change.learn-more')}` : text;
}

type MultiplierProps = {
  /**
   * Each value is also the React key and part of the testID of its button, so the values must be
   * distinct.
   */
  availableMultipliers: readonly number[];
  selectedMultiplier: number;
  /**
   * Runs on every press, also on the option that is already selected.
   */
  onSelectedMultiplierChange: (multiplier: number) => void;
  estimatedEarnings: EstimatedEarnings;
};

/**
 * Draws the multipliers as a radio group, with the earnings line below. The estimate is for a
 * multiplier of 1 and is scaled here: an amount of 12.5 with x3 selected shows 37.5. Without an
 * estimate the line is left out and the choice still works.
 */
export function SpareChangeInvestingMultiplierSection({
  availableMultipliers,
  selectedMultiplier,
  onSelectedMultiplierChange,
  estimatedEarnings,
}: MultiplierProps) {
  const t = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  return (
    <CoreView padding={15} gap={12} borderRadius={20} borderWidth={1} borderColor="stroke">
      <CoreView gap={3}>
        <CoreText.ContentTitle role="heading" lineHeight="compact">
          {t('cards.round-ups.settings.set-multiplier')}
        </CoreText.ContentTitle>
        <CoreText.DescriptionLight color="text2" lineHeight="compact">
          {t('cards.round-ups.settings.set-multiplier.description')}
        </CoreText.DescriptionLight>
      </CoreView>
      <CoreView flexDirection="row" gap={10} role="radiogroup">
        {availableMultipliers.map((multiplier) => {
          const isSelected = multiplier === selectedMultiplier;
          // The look and aria-checked both follow isSelected, so what is seen and what a screen
          // reader announces stay in step. If selectedMultiplier isn't among the available ones,
          // no option is checked.
          const Option = isSelected ? CoreButton.PrimarySmall : CoreButton.SecondarySmall;
          return (
            <Option
              key={multiplier}
              flex={1}
              hug={false}
              paddingHorizontal={4}
              text={`x${multiplier}`}
              role="radio"
              aria-checked={isSelected}
              onPress={() => onSelectedMultiplierChange(multiplier)}
              testID={`multiplier-section-x${multiplier}`}
            />
          );
        })}
      </CoreView>
      {estimatedEarnings && (
        <CoreText.FinePrint color="text2" lineHeight="compact">
          {t('cards.round-ups.settings.set-multiplier.estimated-earnings', {
            amount: format(round(estimatedEarnings.amount * selectedMultiplier, 2)),
          })}
        </CoreText.FinePrint>
      )}
    </CoreView>
  );
}

/** An example of the service's: nothing is rounded up here. */
export function SpareChangeInvestingBreakdownSection({ roundUpsTerms, multiplier }: { roundUpsTerms: RoundUpsTerms; multiplier: number }) {
  const t = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const { exampleBreakdownTransactionAmount: spent, exampleBreakdownRoundUp: change, roundingNearestMultiple: multiple } = roundUpsTerms;
  // With 7.4 spent, a round-up of 2.6, a multiple of 10 and a multiplier of 2, the rows show 7.4,
  // then 10, then "= 2.6 x 2", then "= 5.2". The second row appears only for a multiple above 1.
  // Rounding the sum and the product keeps floating-point remainders out of the amounts.
  const rows = [
    [t('cards.round-ups.settings.if-you-spend'), format(spent)],
    ...(multiple > 1
      ? [[t('cards.round-ups.settings.nearest-multiple', { amount: String(multiple) }), format(round(spent + change, 2))] as const]
      : []),
    [t('cards.round-ups.settings.round-up'), `= ${format(change)} x ${multiplier}`],
    [t('cards.round-ups.settings.spare-change-to-invest'), `= ${format(round(change * multiplier, 2))}`],
  ] as const;
  // The label of a row is its React key, so two rows must not share one. Separators go before
  // every row except the first, and the last row gives its width to the label rather than the
  // value.
  return (
    <CoreView padding={15} borderRadius={20} backgroundColor="altBackground">
      <CoreRow gap={8} marginBottom={5}>
        <Icon name="logobadge-type-info_black" size={24} color="brand" />
        <CoreText.ContentTitle role="heading" lineHeight="compact">
          {t('cards.round-ups.settings.how-it-works')}
        </CoreText.ContentTitle>
      </CoreRow>
      {rows.map(([keyText, valueText], index) => (
        <CoreView key={keyText}>
          {index > 0 && <HorizontalSeparator />}
          <KeyValueItem.HorizontalV2 {...{ keyText, valueText }} widthPriority={index === rows.length - 1 ? 'key' : 'value'} />
        </CoreView>
      ))}
      <CoreText.FinePrint color="text2" lineHeight="compact" marginTop={5}>
        {t('cards.round-ups.settings.breakdown-fine-print')}
      </CoreText.FinePrint>
    </CoreView>
  );
}
