import { useEffect } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useEventCallback, useForceUpdate } from '@/core/util/hooks';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { callAt } from '@/core/util/timers';
import { CardPreview } from '../card-picture/CardPreview';
import type { CardColor } from '../cardSchemas';

type Props = {
  size: number;
  dateStart: number;
  dateEnd: number;
  cardLastFour: string;
  cardColor: CardColor;
  onTimerFinished: () => void;
};

const toClock = (ms: number) => {
  const seconds = Math.max(0, Math.ceil(ms / Time.SECOND));
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
};

/** How long the customer has left, around the card that is paid with. */
export function TransactionCountdown({ size, dateStart, dateEnd, cardLastFour, cardColor, onTimerFinished }: Props) {
  const t = useTranslate();
  const finish = useEventCallback(onTimerFinished);
  // By the clock: the ring only draws it.
  useEffect(() => callAt(dateEnd, finish), [dateEnd, finish]);
  const drawAgain = useForceUpdate();
  useEffect(() => {
    const timer = setInterval(drawAgain, Time.SECOND);
    return () => clearInterval(timer);
  }, [drawAgain]);
  const left = dateEnd - ServerTime.now();
  return (
    <ProgressRing size={size} width={7} trackWidth={4} share={left / (dateEnd - dateStart)} duration={Time.SECOND}>
      <CoreView alignItems="center" gap={8} marginTop={20}>
        <CardPreview size="small" width={100} lastFour={cardLastFour} color={cardColor} />
        <CoreText.Caption monospacedDigits lineHeight="compact" aria-label={`${t('cards.3ds.time-left')}: ${toClock(left)}`}>
          {toClock(left)}
        </CoreText.Caption>
      </CoreView>
    </ProgressRing>
  );
}
