import Color from 'color';

const steps = { low: 5 };

/** Light colours become a little darker and dark ones a little lighter. */
export function shiftBrightness(color: string, level: keyof typeof steps): string {
  const hsv = Color(color).hsv();
  const value = hsv.value();
  return hsv
    .value(value > 50 ? value - steps[level] : value + steps[level])
    .rgb()
    .string();
}
