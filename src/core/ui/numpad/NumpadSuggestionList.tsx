import { CoreAnimations } from '../CoreAnimations';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps } from '../CoreView';
import { MostFontScaleInBars } from '../fontScale';
import { repeat } from '../repeat';
import { Skeleton } from '../Skeleton';
import { ValueText } from '../ValueText';

export const NumpadSuggestionHeight = 40;

export type Suggestion<Value = unknown> = {
  /** Tells it from the others of its row. */
  label: string;
  value: Value;
  disabled?: boolean;
};

export type NumpadSuggestionListProps<Value = unknown> = {
  suggestions: readonly Suggestion<Value>[];
  onSuggestionPress: (suggestion: Suggestion<Value>) => void;
  suggestionsLoading?: boolean;
} & Omit<CoreViewProps, 'onPress' | 'children' | 'ref'>;

export function NumpadSuggestionList<Value>({
  suggestions,
  onSuggestionPress,
  suggestionsLoading = false,
  ...style
}: NumpadSuggestionListProps<Value>) {
  const row = { flexDirection: 'row', gap: style.gap ?? 10 } as const;
  return (
    <CoreAnimations.FadeInOut
      {...style}
      condition={!suggestionsLoading}
      FalseComponent={Placeholders}
      trueComponentContainerStyle={row}
      falseComponentContainerStyle={row}
    >
      {suggestions.map((suggestion) => (
        <NumpadSuggestion key={suggestion.label} suggestion={suggestion} onPress={onSuggestionPress} />
      ))}
    </CoreAnimations.FadeInOut>
  );
}

const Placeholders = () => repeat(4, <Skeleton.Bone flex={1} height={NumpadSuggestionHeight} borderRadius={30} />);

function NumpadSuggestion<Value>({
  suggestion,
  onPress,
}: {
  suggestion: Suggestion<Value>;
  onPress: (suggestion: Suggestion<Value>) => void;
}) {
  return (
    <CoreView
      flex={1}
      height={NumpadSuggestionHeight}
      borderRadius={30}
      backgroundColor="altBackground"
      alignItems="center"
      justifyContent="center"
      paddingHorizontal={8}
      opacity={suggestion.disabled ? 0.5 : 1}
      disabled={suggestion.disabled}
      onPress={() => onPress(suggestion)}
      testID={`numpad-suggestion-${suggestion.label}`}
    >
      <ValueText
        maxFontSizeMultiplier={MostFontScaleInBars}
        Text={CoreText.CaptionStrong}
        color="text1"
        textTransform="none"
        numberOfLines={1}
        selectable={false}
      >
        {suggestion.label}
      </ValueText>
    </CoreView>
  );
}
