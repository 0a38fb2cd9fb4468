/*
 * Draws the search field of a screen's header, with a cancel button that fades in beside it. Typed
 * text lives in local state and reaches the screen's `query` after a pause, while emptying the
 * field reaches it at once. It also works the other way: an emptied `query` empties the text, and
 * a shared flag can ask for the focus. Nothing is drawn when the wide header is available.
 */
import { useEffect, useRef, useState } from 'react';
import type { ViewInstance } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { SearchBar, type SearchBarHandle } from '@/core/ui/components/SearchBar';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { useDebouncedValue, useValueDidUpdate } from '@/core/util/hooks';
import { focusOn } from '@/platform/keyboardFocus';
import { isBlank } from './query/useQueryState';
import type { SearchScreenParams } from './searchParams';
import { getSearchDebounceTime } from './searchSlice';
import { useIsSearchFieldWanted, useIsWideSearchHeaderAvailable } from './wideSearch';

type Props = ScreenProps<SearchScreenParams>;

/** The field that searches, unless it stands in the app's header. */
export const SearchScreenTitleComponent = (props: Props) =>
  useIsWideSearchHeaderAvailable() ? null : <SearchScreenHeaderTitle {...props} />;

const GAP = 10;
const DURATION = 200;

/** What is typed becomes the screen's `query`. */
function SearchScreenHeaderTitle({ query = '', isInputFocused = false, isQueryLoading = false, navigation }: Props) {
  const translate = useTranslate();
  const box = useRef<ViewInstance>(null);
  const field = useRef<SearchBarHandle>(null);
  const [text, setText] = useState(query);
  // Lags behind `text` while typing goes on, and the value watched below is then false. Typing
  // "app" gives false, then "app" once the pause is over. Emptying the field makes it false in
  // between, so the same "app" counts as a change again.
  const settled = useDebouncedValue(text, useReduxState(getSearchDebounceTime));
  // Who empties the field and types the same again asks again.
  useValueDidUpdate(settled === text && settled, (wanted) => {
    // Blank text is left out, because `change` has already emptied the query without waiting.
    if (wanted && !isBlank(wanted)) navigation?.setParams({ query: wanted });
  });
  // Going back empties it too.
  useValueDidUpdate(query, () => {
    // Text of nothing but spaces leaves `query` empty too, and is kept so that it isn't wiped
    // while someone types.
    if (query === '') setText((current) => (isBlank(current) ? current : ''));
  });
  const change = (next: string) => {
    setText(next);
    if (isBlank(next)) navigation?.setParams({ query: '', isQueryLoading: false });
  };
  const isWanted = useIsSearchFieldWanted();
  useEffect(() => {
    if (!isWanted) return;
    field.current?.focus();
    // The flag is a wish for one time: lowered here, it can be raised again and make the effect
    // run again.
    useIsSearchFieldWanted.setState(false);
  }, [isWanted]);
  const cancel = () => {
    // Goes through `change`, so that text and query are emptied together, without the pause.
    change('');
    field.current?.blur();
    // It goes with the press, and would take the focus with it.
    if (box.current) focusOn(box.current);
    // With the text empty and the field blurred, this is the last of the three reasons for the
    // button to stay.
    setIsCancelFocused(false);
  };

  // Zero until the first layout. The button is laid out even while it can't be seen, so its width
  // is known before the field has to make room.
  const [cancelWidth, setCancelWidth] = useState(0);
  // Who comes to it by key has left the field, and sees it all the same.
  const [isCancelFocused, setIsCancelFocused] = useState(false);
  const canCancel = isInputFocused || isCancelFocused || text !== '';
  const duration = getMotionDuration(DURATION);
  // A button 60 wide takes 70 off the field, gap included; without the button the field has the
  // whole width.
  const room = canCancel ? cancelWidth + GAP : 0;
  const fieldStyle = useAnimatedStyle(() => ({ marginRight: withTiming(room, { duration }) }), [room, duration]);
  const cancelStyle = useAnimatedStyle(() => ({ opacity: withTiming(canCancel ? 1 : 0, { duration }) }), [canCancel, duration]);
  return (
    <CoreView ref={box} justifyContent="center">
      <Animated.View style={fieldStyle}>
        <SearchBar
          ref={field}
          query={text}
          onQueryChanged={change}
          isLoading={isQueryLoading && text !== ''}
          onFocus={() => navigation?.setParams({ isInputFocused: true })}
          onBlur={() => navigation?.setParams({ isInputFocused: false })}
          testID="search-field"
        />
      </Animated.View>
      <Animated.View
        pointerEvents={canCancel ? 'auto' : 'none'}
        aria-hidden={!canCancel}
        onFocus={() => setIsCancelFocused(true)}
        onBlur={() => setIsCancelFocused(false)}
        onLayout={({ nativeEvent }) => setCancelWidth(nativeEvent.layout.width)}
        style={[{ position: 'absolute', right: 0 }, cancelStyle]}
      >
        <CoreButton.TextMedium text={translate('UIControls.cancel')} onPress={cancel} testID="search-cancel" />
      </Animated.View>
    </CoreView>
  );
}
