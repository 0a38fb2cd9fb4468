import { useTranslate } from '@/core/l10n/useTranslate';
import { useSecureScreen } from '@/core/ui/components/secureScreen';
import { shareText } from '@/core/ui/components/share';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';
import { useColors } from '@/core/ui/theme';

type Props = {
  titleKey: 'public-api.token-details.api-key-id' | 'public-api.token-details.secret-key';
  value?: string;
  onTitlePress?: PressAction;
  shouldTruncate?: boolean;
  /** It can be copied now, and never again. */
  isFresh?: boolean;
};

/** A value that the customer takes elsewhere; asterisks for one that nobody can show. */
export function PublicApiCopyField({ titleKey, value, onTitlePress, shouldTruncate, isFresh }: Props) {
  const translate = useTranslate();
  useSecureScreen({ isSecureScreenEnabled: isFresh ?? false });
  const colors = useColors();
  const title = translate(titleKey);
  const Value = isFresh ? CoreText.ContentRegular : CoreText.FinePrint;
  return (
    <CoreView gap={5}>
      <CoreView alignSelf="flex-start" onPress={onTitlePress}>
        <CoreText.Caption color="text2" textDecorationLine={onTitlePress && 'underline'}>
          {title}
        </CoreText.Caption>
      </CoreView>
      <CoreRow
        gap={10}
        minHeight={44}
        paddingHorizontal={isFresh ? 15 : 12}
        paddingVertical={isFresh ? 15 : 8}
        borderRadius={10}
        backgroundColor={isFresh ? 'highlightBrand' : 'altBackground'}
        onPress={value ? () => shareText({ text: value }) : undefined}
        aria-label={value && translate('public-api.copy', { title })}
        testID={value && 'public-api-copy'}
      >
        <CoreView flex={1}>
          <Value
            plain
            color={isFresh ? colors.brand : value ? colors.text1 : colors.text2}
            lineHeight="compact"
            numberOfLines={shouldTruncate ? 1 : undefined}
          >
            {value ?? '*******'}
          </Value>
        </CoreView>
        {value && <Icon name="copy" size={20} color={isFresh ? 'brand' : 'icon'} />}
      </CoreRow>
    </CoreView>
  );
}
