import { useRef } from 'react';
import { CoreView } from '../CoreView';
import {
  type CustomKeyComponent,
  type HeldKey,
  NumpadButton,
  NumpadButtonSize,
  type NumpadKey,
  type NumpadKeyValue,
  type NumpadMode,
} from './NumpadButton';
import { NumpadSuggestionHeight, NumpadSuggestionList, type NumpadSuggestionListProps } from './NumpadSuggestionList';

type Keys = {
  /** "keyboard" types amounts, "keylock" a passcode. */
  mode: NumpadMode;
  onPress: (value: NumpadKeyValue) => void;
  /** Of the delete key. */
  onLongPress?: () => void;
  disabledKeys?: readonly NumpadKey[] | 'all';
  /** The key in the lower left corner, empty without one. */
  CustomKeyComponent?: CustomKeyComponent;
};

export type NumpadProps<Suggested = unknown> = Keys &
  Partial<Pick<NumpadSuggestionListProps<Suggested>, 'suggestions' | 'onSuggestionPress' | 'suggestionsLoading'>> & {
    /** Its rows close up before anything beside it gets smaller. */
    yieldsFirst?: boolean;
  };

const rows: readonly (readonly NumpadKey[])[] = [
  [1, 2, 3],
  [4, 5, 6],
  [7, 8, 9],
  ['custom', 0, 'delete'],
];

export const NumpadButtonRenderer = ({ numpadKey, disabledKeys, ...props }: Keys & { numpadKey: NumpadKey; heldKey: HeldKey }) => (
  <NumpadButton {...props} value={numpadKey} disabled={disabledKeys === 'all' || disabledKeys?.includes(numpadKey)} />
);

/** In a wide window the thumb shouldn't travel; as wide as the buttons below. */
const MAX_WIDTH = 520;

export function getNumpadHeights(mode: NumpadMode, hasSuggestions: boolean) {
  const keys = NumpadButtonSize[mode] * rows.length;
  const suggestions = hasSuggestions ? NumpadSuggestionHeight + 10 : 0;
  const gap = mode === 'keyboard' ? 16.5 : 25;
  return {
    minHeight: mode === 'keyboard' ? keys + suggestions : undefined,
    maxHeight: keys + (rows.length - 1) * gap + suggestions,
  };
}

/** Of a passcode's keys among what scrolls, where nothing shrinks by itself: as much as there is room for, from rows without gaps on. */
export const getKeylockHeight = (room: number): number =>
  Math.max(NumpadButtonSize.keylock * rows.length, Math.min(getNumpadHeights('keylock', false).maxHeight, room));

export function Numpad<Suggested>({ suggestions, onSuggestionPress, suggestionsLoading, yieldsFirst, ...keys }: NumpadProps<Suggested>) {
  const heldKey: HeldKey = useRef(null);
  const isKeyboard = keys.mode === 'keyboard';
  const { minHeight, maxHeight } = getNumpadHeights(keys.mode, suggestions !== undefined);
  return (
    <CoreView
      flexGrow={1}
      flexShrink={yieldsFirst ? 1000 : 1}
      flexBasis={maxHeight}
      minHeight={minHeight}
      maxHeight={maxHeight}
      width="100%"
      maxWidth={MAX_WIDTH}
      alignSelf="center"
    >
      {suggestions && onSuggestionPress && (
        <NumpadSuggestionList {...{ suggestions, onSuggestionPress, suggestionsLoading }} marginHorizontal={20} marginBottom={10} />
      )}
      <CoreView
        flex={1}
        width={isKeyboard ? '100%' : NumpadButtonSize.keylock * 3 + 50}
        alignSelf={isKeyboard ? undefined : 'center'}
        justifyContent="space-between"
      >
        {rows.map((row) => (
          <CoreView key={row[1]} flexDirection="row" justifyContent={isKeyboard ? 'space-around' : 'space-between'}>
            {row.map((numpadKey) => (
              <NumpadButtonRenderer key={numpadKey} {...keys} {...{ numpadKey, heldKey }} />
            ))}
          </CoreView>
        ))}
      </CoreView>
    </CoreView>
  );
}
