import type { EdgeInsets } from 'react-native-safe-area-context';
import { PhoneLayoutWidthThreshold, type Size } from '@/core/layout/windowThresholds';

export const LoginFormConstants = {
  FormHeight: 280,
  FormFooterHeight: 30,
  FormFooterBottomOffset: 20,
  ButtonBottomOffset: 70,
  PasswordInputBottomOffset: 150,
  EmailInputBottomOffset: 220,
};

/** Of the brand's mark, in its own units. Its lower stroke runs on to the right without an end. */
export const MarkSize = { width: 168, height: 172, strokeWidth: 36 };

/** The coin lies in the mark's upper left corner. */
export const CoinRadius = 20;

export type WelcomeLayout = {
  isWide: boolean;
  logo: { left: number; top: number; height: number };
  /** `scale` is that of the mark's units. */
  line: { left: number; top: number; scale: number };
  /** What greets a newcomer. */
  intro: { left: number; top: number; width: number; height: number };
  /** The form stands at the lower edge of this place, and so do the buttons before it. */
  form: { left: number; width: number; bottom: number };
};

const getLogoWidth = (height: number) => (height * 237) / 30;

export function getWelcomeLayout({ width, height }: Size, insets: EdgeInsets): WelcomeLayout {
  return width < PhoneLayoutWidthThreshold ? getPhoneLayout({ width, height }, insets) : getWideLayout({ width, height }, insets);
}

/** One above the other: the logo, the line, the form. */
function getPhoneLayout({ width, height }: Size, insets: EdgeInsets): WelcomeLayout {
  const logo = { left: (width - getLogoWidth(18)) / 2, top: insets.top + 24, height: 18 };
  const ceiling = logo.top + logo.height + 28;
  const floor = height - insets.bottom - LoginFormConstants.FormHeight - 28;
  const scale = Math.max(0, Math.min((width - 48) / MarkSize.width, (floor - ceiling) / MarkSize.height));
  return {
    isWide: false,
    logo,
    line: { left: 24, top: (ceiling + floor - scale * MarkSize.height) / 2, scale },
    intro: { left: 0, top: 0, width, height },
    form: { left: 0, width, bottom: insets.bottom },
  };
}

/** The form stands on the line. */
function getWideLayout({ width, height }: Size, insets: EdgeInsets): WelcomeLayout {
  const margin = width < 900 ? 40 : 64;
  const formWidth = 380;
  const left = width - formWidth - margin;
  const scale = Math.min((left - 2 * margin) / MarkSize.width, (height - 240) / MarkSize.height);
  const heightOverLine = (MarkSize.height - MarkSize.strokeWidth) * scale;
  const top = Math.max((height - MarkSize.height * scale) / 2, LoginFormConstants.FormHeight + 40 - heightOverLine);
  return {
    isWide: true,
    logo: { left: margin, top: insets.top + 44, height: 22 },
    line: { left: margin, top, scale },
    intro: { left: 0, top: insets.top + 80, width: left, height: height - insets.top - 80 },
    form: { left, width: formWidth, bottom: height - top - heightOverLine + 12 },
  };
}
