/*
 * Lays out the details of a history record as boxes of label and value, with an optional button
 * under each box. Colours and line limits come from the metadata the service sends with its texts,
 * and this code maps them to the theme. A button leads to the payment screen that its action
 * names.
 */
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { shareLendingDailyPaymentDetailsScreen } from '@/features/share-lending/shareLendingScreens';
import { interestOnCashPaymentDetailsScreen } from '@/features/wallets/interestOnCashScreens';
import type { HistoryDetailsResponse, HistoryDetailsRow, HistoryFooterButton } from '../historyRecords';
import { getHistoryText } from './HistoryText';

/**
 * The caller's props are spread last, so they can override the padding or the border.
 */
export function HistoryBox(props: CoreViewProps) {
  return <CoreView borderWidth={1} borderColor="stroke" borderRadius={20} paddingVertical={11} paddingHorizontal={20} {...props} />;
}

/** One box a section, which reads downwards like a sum. */
export function HistoryDetailsSections({ sections, sourceUI }: Pick<HistoryDetailsResponse, 'sections'> & { sourceUI: string }) {
  // Sections and rows carry no id here, so their places serve as keys. A section without rows
  // draws no empty box but can still have its button.
  return (
    <CoreView gap={20} paddingHorizontal={20}>
      {sections.map(({ rows, footer }, index) => (
        <CoreView key={index} gap={20}>
          {!!rows?.length && (
            <HistoryBox>
              {rows.map((row, place) => (
                <HistoryDetailsItem key={place} row={row} isFirst={place === 0} />
              ))}
            </HistoryBox>
          )}
          {footer && <FooterButton {...footer} sourceUI={sourceUI} />}
        </CoreView>
      ))}
    </CoreView>
  );
}

/** A label in the colour of the text is that of a total. */
function HistoryDetailsItem({ row: { description, value }, isFirst }: { row: HistoryDetailsRow; isFirst: boolean }) {
  const t = useDealerSpecificTranslate();
  const colors = useColors();
  const [keyText, valueText] = [getHistoryText(description, t), getHistoryText(value, t)];
  // Without metadata this stays undefined, which leaves the colour to the component that draws the
  // value.
  const valueColor = value.meta && colors[value.meta.colour];
  // Labels with another colour, or with no metadata, take this plain form. Their value is held to
  // one line only if its metadata is there and doesn't say multiline; without metadata there is no
  // limit.
  if (description.meta?.colour !== 'text1') {
    return (
      <KeyValueItem.HorizontalV2
        keyText={keyText}
        valueText={valueText}
        valueColor={valueColor}
        valueNumberOfLines={value.meta && !value.meta.multiline ? 1 : undefined}
        paddingVertical={8}
      />
    );
  }
  // A total has a line above it, as under a sum, unless it opens the box and has nothing to add
  // up.
  return (
    <CoreView>
      {!isFirst && <HorizontalSeparator marginVertical={7} />}
      <CoreRow gap={10} paddingVertical={6}>
        <CoreText.ContentRegular flex={1} lineHeight="compact">
          {keyText}
        </CoreText.ContentRegular>
        <ValueText Text={TotalText} color={valueColor}>
          {valueText}
        </ValueText>
      </CoreRow>
    </CoreView>
  );
}

/**
 * Kept outside the row so that ValueText gets the same component at each render. Its props come
 * last, so the colour set there reaches the text.
 */
const TotalText = (props: CoreTextProps) => <CoreText.ContentTitle lineHeight="compact" monospacedDigits textAlign="right" {...props} />;

/**
 * UNKNOWN has an entry so that a rank this code can't place still finds a button to draw.
 */
const buttons = {
  primary: CoreButton.Primary,
  secondary: CoreButton.Secondary,
  outlined: CoreButton.Outlined,
  UNKNOWN: CoreButton.Secondary,
};

function FooterButton({ info: { text, icon, rank, action }, sourceUI }: HistoryFooterButton & { sourceUI: string }) {
  const t = useDealerSpecificTranslate();
  // Read before the early return because both screens need it: as a payment id for interest, as a
  // transaction id for share lending.
  const id = action.payload?.id;
  // A newer service may lead to what this version doesn't have.
  if (id === undefined || action.type === 'UNKNOWN') return null;
  const Button = buttons[rank];
  // With UNKNOWN ruled out above, whatever isn't interest on cash is taken for share lending.
  // Another type of action needs a branch of its own here.
  const open = () =>
    action.type === 'interest-on-cash-payment'
      ? interestOnCashPaymentDetailsScreen.open({ paymentId: id })
      : shareLendingDailyPaymentDetailsScreen.open({ transactionId: id, sourceUI });
  // A missing or empty text falls back to the general label, and an icon other than doc is left
  // out.
  return (
    <Button
      text={(text && getHistoryText(text, t)) || t('label.more-details')}
      icon={icon?.name === 'doc' ? 'doc' : undefined}
      onPress={open}
      testID="history-details-footer"
    />
  );
}
