/*
 * Draws a gradient disc that fills its square at any size, and takes its gradient's id from useId,
 * so that several coins on display don't share one.
 */
import { useId } from 'react';
import Svg, { Circle, Defs, LinearGradient, Stop } from 'react-native-svg';

/** The brand's coin, alone. */
export function Coin({ size }: { size: number }) {
  const id = useId();
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 2 2">
      <Defs>
        <LinearGradient id={id}>
          <Stop offset={0} stopColor="#FFC35E" />
          <Stop offset={1} stopColor="#FFA32F" />
        </LinearGradient>
      </Defs>
      <Circle cx={1} cy={1} r={1} fill={`url(#${id})`} />
    </Svg>
  );
}
