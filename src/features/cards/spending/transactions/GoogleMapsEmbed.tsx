/*
 * Shows a map of an address in a web page that it builds itself, and fades it in once the parent
 * says it has loaded. The page's message travels out through onLoadEnd and comes back as isLoaded.
 */
import { useMemo } from 'react';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { z } from 'zod';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useTheme } from '@/core/ui/theme';
import { WebPage } from '@/platform/WebPage';
import { MapsOrigin, buildMapPage } from './buildMapPage';

type Props = {
  address: string;
  width: number | `${number}%`;
  height: number;
  backgroundColor: string;
  isLoaded: boolean;
  onLoadEnd: () => void;
};

/**
 * The one message the page sends, when its frame has loaded.
 */
const messages = z.literal('loaded');
/** Where the map's address leads on to. iPhones ask for frames, too. */
const FrameOrigins = ['https://www.google.com'];

/** Where a merchant is, once the map has come. */
export function GoogleMapsEmbed({ address, width, height, backgroundColor, isLoaded, onLoadEnd }: Props) {
  const languageCode = useTranslationLanguageCode();
  const { name } = useTheme();
  const isDark = name === 'dark';
  // Rebuilt only when one of its inputs changes, so other renders hand the web page the same text.
  const body = useMemo(
    () => buildMapPage({ address, languageCode, backgroundColor, isDark }),
    [address, languageCode, backgroundColor, isDark],
  );
  const style = useAnimatedStyle(() => ({ opacity: withTiming(isLoaded ? 1 : 0) }));
  // The key mounts a fresh page when theme or language changes. Touches pass through to whatever
  // surrounds the map.
  return (
    <Animated.View style={[{ width, height }, style]} pointerEvents="none">
      <WebPage
        key={`${name}-${languageCode}`}
        body={body}
        baseUrl={MapsOrigin}
        allowedOrigins={FrameOrigins}
        messages={messages}
        onMessage={onLoadEnd}
        aria-label={address}
        style={{ width: '100%', height }}
      />
    </Animated.View>
  );
}
