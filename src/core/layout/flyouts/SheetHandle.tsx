/*
 * Draws the grip at the top of a sheet as a button, with its label, expanded state and press
 * handled by whoever uses it.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useColors } from '@/core/ui/theme';

/**
 * Shared with the inline panel, which subtracts it to find its collapsed position and the room for
 * its content.
 */
export const SheetHandleHeight = 28;

type Props = { 'aria-label'?: string; 'aria-expanded'?: boolean; onPress: () => void; testID?: string };

/** Shows that a sheet can be drawn; who can't draw it presses it. */
export function SheetHandle({ testID = 'sheet-handle', ...props }: Props) {
  const { strongStroke } = useColors();
  return (
    <Pressable role="button" {...props} testID={testID} style={styles.handle}>
      <View style={[styles.grip, { backgroundColor: strongStroke }]} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  handle: { height: SheetHandleHeight, alignSelf: 'center', paddingHorizontal: 30, paddingTop: 8, borderRadius: 14, outlineOffset: -4 },
  grip: { width: 36, height: 5, borderRadius: 3 },
});
