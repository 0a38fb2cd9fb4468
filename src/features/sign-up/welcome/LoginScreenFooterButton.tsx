/*
 * Draws a text button as high as the form's footer, for the way to the log-in form and for the
 * small actions within it. Its own settings come after the caller's props, so they win. Long text
 * gets two lines and then shrinks, as the height is fixed.
 */
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import type { ColorName } from '@/core/ui/palettes';
import { LoginFormConstants } from './welcomeLayout';

type Props = Pick<CoreButtonProps, 'onPress' | 'testID' | 'disabled'> & {
  text: string;
  textColor?: ColorName;
  isLoading?: boolean;
  containerStyle?: CoreButtonProps['style'];
};

const FooterText = (props: CoreTextProps) => (
  <CoreText.Master {...props} fontSize={15} weight={500} lineHeight={25} textAlign="center" numberOfLines={2} adjustsFontSizeToFit />
);

export function LoginScreenFooterButton({ textColor = 'text1', isLoading, containerStyle, ...props }: Props) {
  return (
    <CoreButton.Master
      {...props}
      height={LoginFormConstants.FormFooterHeight}
      TextComponent={FooterText}
      textColor={textColor}
      loading={isLoading}
      paddingHorizontal={0}
      // Its text names it.
      aria-label={undefined}
      hitSlop={10}
      style={containerStyle}
    />
  );
}
