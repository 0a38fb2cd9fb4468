/*
 * Renders a scrollable set of samples of the key-value rows, one card for each layout: horizontal,
 * its second version, vertical, compact vertical pairs and tags. The data is fixed text written
 * into the JSX, and no state is kept, so a press changes nothing on the screen. Two small
 * components defined here are handed to rows in place of a plain value or icon.
 */
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { VerticalSeparator } from '@/core/ui/separators';

/**
 * Passing a handler, even an empty one, lets a sample take the props of a row that can be pressed.
 */
const noop = () => {};
/**
 * The row's props are spread first and the text comes as JSX children, so styling from the row is
 * applied while any children it passes are overridden by this amount.
 */
const Return = (props: CoreTextProps) => <CoreText.Master {...props}>+£1,204.10 (3.42%)</CoreText.Master>;
/**
 * Takes no props, so size and colour stay as set here whatever the row passes. Defined outside the
 * section, it keeps one identity between renders, and React does not remount it.
 */
const InfoIcon = () => <Icon name="info-small" size={16} color="altIcon" />;

export function KeyValuesSection() {
  // Rows with loading carry no texts at all, whereas loadingValue still needs its keyText because
  // the key is known and the value is not. In the row with the separator both compact items ask
  // for flex 1, to share the width evenly on either side.
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 24 }}>
      <CoreView>
        <KeyValueItem.Horizontal keyText="First name" valueText="Ada" bottomSeparator />
        <KeyValueItem.Horizontal
          keyText="Date of birth"
          valueText="10 December 1985"
          rightKeyIcon="info"
          onKeyAreaPress={noop}
          bottomSeparator
        />
        <KeyValueItem.Horizontal keyVariant="light" keyText="Exemption used" valueText="€801" valueColor="positive" bottomSeparator />
        <KeyValueItem.Horizontal loading />
      </CoreView>
      <CoreView borderWidth={1} borderColor="stroke" borderRadius={20} paddingHorizontal={15} paddingVertical={5}>
        <KeyValueItem.HorizontalV2 keyText="Value" valueText="£36,410.55" />
        <KeyValueItem.HorizontalV2 keyText="Return" valueColor="positive" valueUnderline onValueAreaPress={noop} ValueComponent={Return} />
        <KeyValueItem.HorizontalV2
          keyText="Shares"
          valueText="1,250.000325"
          keyUnderline
          onKeyAreaPress={noop}
          KeyRightComponent={InfoIcon}
        />
        <KeyValueItem.HorizontalV2
          keyText="A key that goes on for longer than there is room for beside the value"
          valueText="£12.90"
          verticalAlignment="top"
        />
        <KeyValueItem.HorizontalV2 keyText="Average price" loadingValue />
        <KeyValueItem.HorizontalV2 loading variant="compact" />
      </CoreView>
      <CoreView>
        <KeyValueItem.Vertical
          keyText="Account number"
          valueText="12345678"
          rightIcon="copy"
          rightIconAlignment="right"
          icon="info"
          onKeyAreaPress={noop}
          onPress={noop}
          bottomSeparator
        />
        <KeyValueItem.Vertical keyText="Reference" valueText="ZV-20391" rightIcon="copy" onPress={noop} bottomSeparator />
        <KeyValueItem.Vertical loading />
      </CoreView>
      <CoreView flexDirection="row" gap={20}>
        <KeyValueItem.Vertical variant="compact" flex={1} keyText="Every month" valueText="on the 5th" />
        <VerticalSeparator />
        <KeyValueItem.Vertical
          variant="compact"
          flex={1}
          keyText="Amount"
          valueText="£250.00"
          boldValue
          icon="info"
          onKeyAreaPress={noop}
        />
      </CoreView>
      <CoreView flexDirection="row" flexWrap="wrap" backgroundColor="altBackground" padding={12} gap={8} borderRadius={12}>
        <KeyValueItem.Tag keyText="ISIN" valueText="GB00B0000001" />
        <KeyValueItem.Tag keyText="Ticker" valueText="RVMR" />
      </CoreView>
    </CoreScrollView>
  );
}
