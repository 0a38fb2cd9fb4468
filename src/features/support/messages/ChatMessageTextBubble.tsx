import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { CoreText } from '@/core/ui/CoreText';
import { Icon } from '@/core/ui/Icon';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { useColors, useThemeContentType } from '@/core/ui/theme';
import { dismissKeyboard } from '@/platform/keyboard';

type Props = { text: string; isOwn: boolean; isError?: boolean; icon?: string; onPress: () => unknown };

export function ChatMessageTextBubble({ text, isOwn, isError = false, icon, onPress }: Props) {
  const colors = useColors();
  const isLight = useThemeContentType() === 'dark';
  const color = isOwn ? (isLight ? colors.white : colors.black) : colors.text1;
  const copy = () => {
    dismissKeyboard();
    copyToClipboard(text);
  };
  const words = (
    <CoreText.ContentLight plain selectable linkMatchRaw lineHeight="compact" color={color} linkColor={color} linkUnderline flexShrink={1}>
      {text}
    </CoreText.ContentLight>
  );
  return (
    <PressableCard
      flexDirection="row"
      alignItems="center"
      gap={10}
      paddingVertical={10}
      paddingHorizontal={15}
      borderRadius={20}
      backgroundColor={isOwn ? (isError ? 'negative' : 'brand') : 'stroke'}
      noPressFeedback
      onPress={onPress}
      onLongPress={copy}
    >
      {icon && <Icon name={icon} size={24} colorStr={color} />}
      {icon ? <PressableCardTitle flexShrink={1}>{words}</PressableCardTitle> : words}
    </PressableCard>
  );
}
