import type { EdgeInsets } from 'react-native-safe-area-context';
import { PhoneLayoutWidthThreshold, type Size } from '@/core/layout/windowThresholds';

export const LoginFormConstants = {
  FormHeight: 280,
  /** Of its fields, buttons and the line below, all together. */
  FormLineHeight: 184,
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
  /** `scale` is that of the mark's units. It stands in the middle of its room. */
  line: { left: number; top: number; scale: number; room: number };
  /** What greets a newcomer. */
  intro: { left: number; top: number; width: number; height: number };
  /** The form stands at the lower edge of this place, and so do the buttons before it. */
  form: { left: number; width: number; bottom: number };
};

/** All parts of the line then lie on whole points. */
const toLineScale = (scale: number) => Math.max(1, Math.floor(scale * 4)) / 4;

const getLogoWidth = (height: number) => (height * 237) / 30;

export function getWelcomeLayout(size: Size, insets: EdgeInsets, formHeight: number = LoginFormConstants.FormHeight): WelcomeLayout {
  const isWide = size.width >= PhoneLayoutWidthThreshold && size.width > size.height;
  return (isWide ? getWideLayout : getStackedLayout)(size, insets, formHeight);
}

/** One above the other: the logo, the line, the form. */
function getStackedLayout({ width, height }: Size, insets: EdgeInsets, formHeight: number): WelcomeLayout {
  const isPhone = width < PhoneLayoutWidthThreshold;
  const formWidth = Math.min(width, 440);
  const form = { left: (width - formWidth) / 2, width: formWidth, bottom: insets.bottom };
  const logoHeight = isPhone ? 18 : 22;
  const logo = { left: (width - getLogoWidth(logoHeight)) / 2, top: insets.top + 24, height: logoHeight };
  const ceiling = logo.top + logo.height + 28;
  const floor = height - insets.bottom - formHeight - 28;
  const left = form.left + 20;
  const scale = toLineScale(Math.min((width - left - 24) / MarkSize.width, (floor - ceiling) / MarkSize.height));
  return {
    isWide: false,
    logo,
    line: { left, top: Math.round((ceiling + floor - scale * MarkSize.height) / 2), scale, room: floor - ceiling },
    // On a phone the scenes leave room for what stands above and below them.
    intro: isPhone ? { left: 0, top: 0, width, height } : { left: 0, top: ceiling, width, height: height - insets.bottom - 160 - ceiling },
    form,
  };
}

/** The form stands on the line. */
function getWideLayout({ width, height }: Size, insets: EdgeInsets, formHeight: number): WelcomeLayout {
  const margin = width < 900 ? 40 : Math.max(64, (width - 1200) / 2);
  const formWidth = 380;
  const left = width - formWidth - margin;
  const scale = toLineScale(Math.min((left - margin - 64) / MarkSize.width, (height - 240) / MarkSize.height));
  const heightOverLine = (MarkSize.height - MarkSize.strokeWidth) * scale;
  const top = Math.max(Math.round((height - MarkSize.height * scale) / 2), formHeight + 40 - heightOverLine);
  const logo = { left: margin, top: insets.top + 44, height: 22 };
  const ceiling = logo.top + logo.height + 14;
  return {
    isWide: true,
    logo,
    line: { left: margin, top, scale, room: height },
    intro: { left: margin - 64, top: ceiling, width: left - margin + 64, height: height - ceiling },
    form: { left, width: formWidth, bottom: height - top - heightOverLine + 12 },
  };
}
