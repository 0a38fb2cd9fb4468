/*
 * Applies the theme's colours and a compact size to TavoSegmentedControl. The selection belongs to
 * the caller, who gets the new id through onValueChanged and must pass it back.
 */
import { useHeightWithText } from '@/core/ui/fontScale';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useColors } from '@/core/ui/theme';

/**
 * Id is inferred from the segments, so the selection and the callback accept no other ids.
 */
type Props<Id extends string> = {
  segments: readonly { id: Id; value: string }[];
  selectedSegmentId: Id;
  onValueChanged: (id: Id) => void;
};

/** A quiet one, for a choice within a row. */
export function SegmentedControl<Id extends string>(props: Props<Id>) {
  const { widgetBackground, text1, text2 } = useColors();
  const height = useHeightWithText(34, 20);
  return (
    <TavoSegmentedControl
      {...props}
      activeTextColor={text1}
      inactiveTextColor={text2}
      segmentedControlProps={{ tintColor: widgetBackground }}
      style={{ width: 150, height, borderRadius: 10 }}
    />
  );
}
