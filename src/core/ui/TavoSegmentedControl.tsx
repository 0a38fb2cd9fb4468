/*
 * Draws equally wide segments in a row, with a coloured thumb behind the selected one. The control
 * keeps no selection of its own: a press reports the id, and the thumb slides once the parent
 * passes that id back as selectedSegmentId. To assistive technology it is a radio group.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { getMotionDuration } from './animations/motion';
import { CoreText } from './CoreText';
import { CoreView } from './CoreView';
import { useFontScale, useHeightWithText } from './fontScale';
import type { ColorCode } from './palettes';
import { useColors } from './theme';

type Props<Id extends string> = {
  segments: readonly { id: Id; value: string }[];
  selectedSegmentId: Id;
  onValueChanged: (id: Id) => void;
  activeTextColor?: ColorCode;
  inactiveTextColor?: ColorCode;
  /**
   * Its tintColor paints the thumb, in place of the brand colour.
   */
  segmentedControlProps?: { tintColor?: string };
  style?: StyleProp<ViewStyle>;
};

/** A choice among a few, all of them in view. */
export function TavoSegmentedControl<Id extends string>({
  segments,
  selectedSegmentId,
  onValueChanged,
  activeTextColor,
  inactiveTextColor,
  segmentedControlProps,
  style,
}: Props<Id>) {
  const colors = useColors();
  // With an id that matches no segment this is -1: no thumb is drawn and no radio is checked.
  const selectedIndex = segments.findIndex(({ id }) => id === selectedSegmentId);
  // Divides the smallest allowed shrink factor: at a scale of 1.5 it is 0.75 / 1.5 = 0.5, so
  // enlarged text may shrink to the same size as usual text. Scales below 1 leave it at 0.75.
  const fontScale = useFontScale();
  const height = useHeightWithText(41, 20);
  // In percent: four segments give 25, and the third one puts the thumb at 50. Percentages of an
  // absolute child count its parent's padding, so the thumb stands in an inner view that has none.
  const share = 100 / segments.length;
  return (
    <CoreView
      role="radiogroup"
      flexDirection="row"
      height={height}
      padding={3}
      borderRadius={12}
      backgroundColor="altBackground"
      style={style}
    >
      <CoreView flex={1} flexDirection="row">
        {selectedIndex !== -1 && (
          <Animated.View
            style={[
              styles.thumb,
              {
                backgroundColor: segmentedControlProps?.tintColor ?? colors.brand,
                width: `${share}%`,
                left: `${selectedIndex * share}%`,
                transitionProperty: 'left',
                transitionDuration: getMotionDuration(200),
              },
            ]}
          />
        )}
        {segments.map(({ id, value }) => {
          const isSelected = id === selectedSegmentId;
          return (
            <CoreView
              key={id}
              role="radio"
              aria-checked={isSelected}
              flex={1}
              alignItems="center"
              justifyContent="center"
              paddingHorizontal={6}
              borderRadius={styles.thumb.borderRadius}
              pressDebounceDuration={0}
              onPress={() => {
                // Pressing the selected segment again reports nothing, so the parent hears only of
                // real changes.
                if (!isSelected) onValueChanged(id);
              }}
            >
              <CoreText.DescriptionStrong
                color={isSelected ? (activeTextColor ?? 'mainBackground') : (inactiveTextColor ?? 'text1')}
                lineHeight="compact"
                numberOfLines={1}
                adjustsFontSizeToFit
                minimumFontScale={0.75 / Math.max(1, fontScale)}
                selectable={false}
              >
                {value}
              </CoreText.DescriptionStrong>
            </CoreView>
          );
        })}
      </CoreView>
    </CoreView>
  );
}

/**
 * The radius is that of the control, 12, less its padding of 3, which keeps both curves parallel.
 * The segments use it too.
 */
const styles = StyleSheet.create({ thumb: { position: 'absolute', top: 0, bottom: 0, borderRadius: 9 } });
