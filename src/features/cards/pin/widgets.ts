import { useMemo, useState } from 'react';
import { useColors, useThemeName } from '@/core/ui/theme';

export const setPinWidgetHeight = 320;
export const PIN_WEBVIEW_DEFAULT_HEIGHT = 135;

/** The issuer speaks these in one region only. */
export const localesWithRegionMap: Record<string, string> = { pt: 'pt-BR', en: 'en-US', sv: 'sv-SE', cs: 'cs-CZ' };
export const getWidgetLocale = (languageCode: string): string => {
  const code = languageCode.toLowerCase();
  return localesWithRegionMap[code] ?? code;
};

/** The issuer's form is drawn for a light page. */
export const themeFilterMap = { dark: 'invert(100%) hue-rotate(180deg)', navy: 'invert(100%) hue-rotate(180deg)', light: '' };
export const useThemeFilter = (): string => themeFilterMap[useThemeName()];

export function useWebViewState() {
  const [status, setStatus] = useState<'loading' | 'failed' | 'loaded'>('loading');
  return {
    status,
    onReady: () => setStatus('loaded'),
    onError: () => setStatus('failed'),
    onRetry: () => setStatus('loading'),
  };
}

export function useViewPinMarqetaStyles() {
  const { brand, text1, white } = useColors();
  return useMemo(
    () => ({
      span: {
        display: 'block',
        color: text1,
        background: 'transparent',
        'font-family': 'sans-serif',
        'font-size': '48px',
        'letter-spacing': '2px',
        'text-align': 'center',
      },
      showPinButton: {
        position: 'relative',
        color: white,
        height: '50px',
        border: 'none',
        outline: 'none',
        transition: 'all .2s',
        'min-width': '150px',
        'font-family': "'Poppins', sans-serif",
        'align-self': 'center',
        'background-color': brand,
        'font-size': '15px',
        'font-weight': '600',
        'border-radius': '10px',
      },
    }),
    [brand, text1, white],
  );
}
