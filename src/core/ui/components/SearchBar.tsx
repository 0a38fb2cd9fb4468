/*
 * A search field whose text belongs to the parent: each edit goes up through onQueryChanged and
 * shows once it comes back as the query. The one state kept here is whether the input has the
 * focus, and the border, background, halo and icon colour follow from it. The right end shows a
 * spinner while loading, otherwise a clear control if there is text to clear in an editable field.
 * A ref gives the parent focus and blur, not the input itself.
 */
import { type Ref, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { TextInput, type TextInputInstance, type TextInputProps, type TextStyle } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { hasFinePointer } from '@/platform/finePointer';
import { growWithFontScale } from '@/platform/fontScale';
import { CoreTextPresetConfigs } from '../CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '../CoreView';
import { getFontPropertiesForSizeAndWeight } from '../fonts';
import { MostFontScaleInBars } from '../fontScale';
import { Icon } from '../Icon';
import { ClearButton } from '../inputs/ClearButton';
import { Spinner } from '../Spinner';
import { useColors } from '../theme';
import { FoundCount } from './FoundCount';

/**
 * Half of it is the corner radius, 40 / 2 = 20, which makes the ends of the box round.
 */
export const SearchBarHeight = 40;
/**
 * Both the icon's box and the input's left padding, so the text begins beside the icon that lies
 * over the input.
 */
export const SearchIconWidth = 40;

/** The text of every search field. */
export function useTextInputCommonStyle(): TextStyle {
  const colors = useColors();
  const languageCode = useTranslationLanguageCode();
  // The font depends on the language and the colour on the theme, so a change of either builds a
  // new style; otherwise the input gets the same object.
  return useMemo(() => {
    const { color, fontSize = 15 } = CoreTextPresetConfigs.DescriptionLight(colors);
    const font = getFontPropertiesForSizeAndWeight(fontSize, 350, false, languageCode);
    // The input's maxFontSizeMultiplier has the same limit, so the line metrics and the text stop
    // growing together.
    return { paddingVertical: 0, paddingRight: 4, color, ...growWithFontScale(font, MostFontScaleInBars) };
  }, [colors, languageCode]);
}

export type SearchBarHandle = { focus: () => void; blur: () => void };

export type SearchBarProps = Pick<TextInputProps, 'placeholder' | 'autoFocus' | 'editable' | 'textContentType' | 'onFocus' | 'onBlur'> &
  Pick<CoreViewProps, 'width' | 'style' | 'testID'> & {
    ref?: Ref<SearchBarHandle>;
    query: string;
    onQueryChanged: (query: string) => void;
    /** After the clear control has emptied the query. */
    onTextCleared?: () => void;
    /** The one that its page is for: at a computer it has the focus at first. */
    takesKeys?: boolean;
    /** How many the query has found, for who hears the page. */
    foundCount?: number;
    /**
     * The spinner takes the place of the clear control, so the query can't be cleared by a press
     * meanwhile.
     */
    isLoading?: boolean;
    /**
     * Taken out of the rest props below, so it doesn't reach the TextInput.
     */
    hasFilter?: false;
  };

/**
 * An autoFocus that is passed wins over takesKeys, even when it is false.
 */
export function SearchBar({
  ref,
  query,
  onQueryChanged,
  onTextCleared,
  foundCount,
  isLoading,
  hasFilter: _none,
  placeholder,
  takesKeys = false,
  autoFocus = takesKeys && hasFinePointer(),
  editable = true,
  onFocus,
  onBlur,
  width,
  style,
  testID,
  ...props
}: SearchBarProps) {
  const colors = useColors();
  const translate = useTranslate();
  const textStyle = useTextInputCommonStyle();
  const input = useRef<TextInputInstance>(null);
  const [isFocused, setIsFocused] = useState(false);
  // Each method looks up the input when it is called, so a call without a mounted input does
  // nothing.
  useImperativeHandle(ref, () => ({ focus: () => input.current?.focus(), blur: () => input.current?.blur() }));
  // Also the field's aria-label, so it keeps its name once typed text hides the placeholder. An
  // empty placeholder is kept, as only null and undefined bring in the translation.
  const hint = placeholder ?? translate('SearchView.placeholder');
  return (
    <CoreRow
      width={width}
      height={SearchBarHeight}
      borderRadius={SearchBarHeight / 2}
      borderWidth={1}
      borderColor={isFocused ? 'brand' : 'transparent'}
      backgroundColor={isFocused ? 'mainBackground' : 'altBackground'}
      boxShadow={isFocused ? `0 0 0 3px ${colors.highlightBrand}` : undefined}
      opacity={editable ? 1 : 0.5}
      style={style}
    >
      <CoreView position="absolute" left={-1} pointerEvents="none">
        <Icon name="search-selected-no" size={20} containerSize={SearchIconWidth} color={isFocused ? 'text1' : 'icon'} />
      </CoreView>
      <TextInput
        {...props}
        ref={input}
        autoFocus={autoFocus}
        value={query}
        onChangeText={onQueryChanged}
        editable={editable}
        placeholder={hint}
        placeholderTextColor={colors.text2}
        aria-label={hint}
        inputMode="search"
        returnKeyType="search"
        blurOnSubmit={hasFinePointer() ? false : undefined}
        autoCorrect={false}
        maxFontSizeMultiplier={MostFontScaleInBars}
        testID={testID}
        onFocus={(event) => {
          // onFocus and onBlur are taken out of the rest props, so the caller hears of them only
          // through these handlers.
          setIsFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setIsFocused(false);
          onBlur?.(event);
        }}
        // The box shows the focus.
        style={[
          textStyle,
          { flex: 1, alignSelf: 'stretch', minWidth: 0, paddingLeft: SearchIconWidth, outlineStyle: 'solid', outlineWidth: 0 },
        ]}
      />
      <FoundCount count={query.trim() ? foundCount : undefined} />
      <CoreView marginRight={10}>
        {isLoading ? (
          <Spinner size="small" color={colors.text2} />
        ) : (
          query !== '' &&
          editable && (
            <ClearButton
              onPress={() => {
                onQueryChanged('');
                // What was found may have been pressed meanwhile.
                input.current?.focus();
                // Comes last: the parent has been handed the empty query by now, but may not have
                // rendered with it yet.
                onTextCleared?.();
              }}
            />
          )
        )}
      </CoreView>
    </CoreRow>
  );
}
