import { CoreButton } from '../CoreButton';
import { CoreText } from '../CoreText';
import { CoreRow, CoreView } from '../CoreView';
import { Icon } from '../Icon';
import type { PressAction } from '../pressAction';

type Props = { iconName: string; iconSize: number; text: string; buttonText: string; onButtonPress: PressAction };

/** What a table of the advanced home shows without rows: one row that says so, and what to do about it. */
export function HomeAdvancedModeTableEmptyState({ iconName, iconSize, text, buttonText, onButtonPress }: Props) {
  return (
    <CoreView flex={1} alignItems="center" justifyContent="center" paddingHorizontal={15}>
      <CoreRow height={60} maxWidth="100%" gap={12} paddingHorizontal={15} borderWidth={1} borderColor="stroke" borderRadius={20}>
        <Icon name={iconName} size={iconSize} containerSize={32} color="icon" />
        <CoreText.ContentLight numberOfLines={1} lineHeight="compact" flexShrink={1}>
          {text}
        </CoreText.ContentLight>
        {buttonText !== '' && <CoreButton.PrimaryTiny text={buttonText} onPress={onButtonPress} testID={`${buttonText}-button`} />}
      </CoreRow>
    </CoreView>
  );
}
