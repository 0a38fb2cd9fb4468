import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '../CoreView';
import { Icon } from '../Icon';

export type NoticeTileProps = Pick<CoreViewProps, MarginKey | 'width' | 'overflow' | 'justifyContent'> & {
  description: string;
  iconName?: string;
  onReadMorePress?: () => void;
};

const ICON_SIZE = 20;
const ICON_MARGIN = 10;

export function NoticeTile({ description, iconName, onReadMorePress, ...box }: NoticeTileProps) {
  const translate = useTranslate();
  return (
    <CoreView {...box} padding={20} borderRadius={20} backgroundColor="altBackground">
      <CoreView flexDirection="row">
        {iconName && <Icon name={iconName} size={ICON_SIZE} color="icon" marginRight={ICON_MARGIN} />}
        <CoreText.DescriptionLight flex={1} lineHeight="compact">
          {description}
        </CoreText.DescriptionLight>
      </CoreView>
      {onReadMorePress && (
        <CoreView
          alignSelf="flex-start"
          marginTop={10}
          marginLeft={iconName ? ICON_SIZE + ICON_MARGIN : 0}
          hitSlop={10}
          role="link"
          onPress={onReadMorePress}
        >
          <CoreText.Caption underline lineHeight="compact">
            {translate('social.label.expand-text')}
          </CoreText.Caption>
        </CoreView>
      )}
    </CoreView>
  );
}
