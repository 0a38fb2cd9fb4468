import { useEffect, useRef } from 'react';
import { type SystemBars, setSystemBars } from '@/platform/systemBars';

const focused: SystemBars[] = [];

/** The one that got the focus last decides; what it leaves open, those before it do. */
function apply(): void {
  const bars: SystemBars = {};
  for (const { statusBarStyle, androidNavBarButtonsStyle, androidNavBarUnderlayColor } of focused) {
    bars.statusBarStyle = statusBarStyle ?? bars.statusBarStyle;
    bars.androidNavBarButtonsStyle = androidNavBarButtonsStyle ?? bars.androidNavBarButtonsStyle;
    bars.androidNavBarUnderlayColor = androidNavBarUnderlayColor ?? bars.androidNavBarUnderlayColor;
  }
  setSystemBars(bars);
}

type Props = SystemBars & {
  isFocused: boolean;
  /** Names the caller, for whoever looks into it. */
  debugID: string;
};

/** Styles the system's bars while what it stands in is focused. */
export function StatusNavBar({ isFocused, ...given }: Props): null {
  const bars = useRef(given).current;
  const { statusBarStyle, androidNavBarButtonsStyle, androidNavBarUnderlayColor } = given;
  useEffect(() => {
    Object.assign(bars, { statusBarStyle, androidNavBarButtonsStyle, androidNavBarUnderlayColor });
    if (focused.includes(bars)) apply();
  }, [bars, statusBarStyle, androidNavBarButtonsStyle, androidNavBarUnderlayColor]);
  useEffect(() => {
    if (!isFocused) return;
    focused.push(bars);
    apply();
    return () => {
      focused.splice(focused.indexOf(bars), 1);
      apply();
    };
  }, [bars, isFocused]);
  return null;
}
