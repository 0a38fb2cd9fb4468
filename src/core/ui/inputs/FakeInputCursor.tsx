import { useEffect, useState } from 'react';
import { isMotionReduced } from '../animations/motion';
import { CoreView } from '../CoreView';
import type { ColorCode } from '../palettes';

/** Blinks where the next digit goes, in fields without a caret of their own. */
export function FakeInputCursor({ height, color }: { height: number; color?: ColorCode }) {
  const [isShown, setIsShown] = useState(true);
  useEffect(() => {
    if (isMotionReduced()) return;
    const timer = setInterval(() => setIsShown((wasShown) => !wasShown), 500);
    return () => clearInterval(timer);
  }, []);
  return <CoreView width={2} height={height} backgroundColor={color ?? 'brand'} opacity={isShown ? 1 : 0} />;
}
