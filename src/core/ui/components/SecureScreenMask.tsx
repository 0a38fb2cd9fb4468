/*
 * Blurs with the tint opposite to the theme: dark on light, otherwise light.
 */
import { useThemeContentType } from '@/core/ui/theme';
import { ScreenBlur } from '@/platform/screenBlur';

export const SecureScreenMask = () => <ScreenBlur tint={useThemeContentType() === 'light' ? 'dark' : 'light'} />;
