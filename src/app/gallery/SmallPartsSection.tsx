/*
 * Gathers small components on one scrolling page: progress rings, a picture viewer, relative dates
 * and a phone number input. Buttons change the state that the rings are drawn from, and the
 * picture button opens the viewer directly without any state.
 */
import { useState } from 'react';
import { openFullScreenImageViewer } from '@/core/ui/components/openFullScreenImageViewer';
import { PhoneNumberInput } from '@/core/ui/components/PhoneNumberInput';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { RelativeDate } from '@/core/ui/components/RelativeDate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Time } from '@/core/util/time';

/**
 * The SVG has to be encoded because its colours contain #, which would otherwise begin the
 * fragment of the URL and cut the picture short.
 */
const picture = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="900" height="600"><rect width="900" height="600" fill="#3D6B8F"/><circle cx="640" cy="170" r="70" fill="#F7D774"/><path d="M0 600 260 260 420 440 600 220 900 600Z" fill="#20384C"/></svg>',
)}`;

export function SmallPartsSection() {
  // Drives two rings and the percentage inside one of them. A press takes 0.7 to 0.2 and back,
  // shown as 70% and 20%.
  const [share, setShare] = useState(0.7);
  // Share and duration sit in one object so that both reach the ring in the same render. The ring
  // starts full with no duration, then is sent to 0 over 30 seconds. Its caption is fixed text and
  // does not count.
  const [countdown, setCountdown] = useState({ share: 1, duration: 0 });
  const [phoneNumber, setPhoneNumber] = useState('+447911123456');
  // Timestamps are taken from Date.now() on each render, so every age keeps its distance from the
  // present. The ages also serve as keys and must stay distinct.
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 20 }}>
      <CoreRow flexWrap="wrap" gap={20}>
        <ProgressRing size={50} width={3} trackWidth={1} share={share} color="positive" startAngle={180} aria-label="Free funds" />
        <ProgressRing size={50} width={3} share={0} trackColor="negative" aria-label="Too much" />
        <ProgressRing size={70} width={7} share={share} startAngle={227.5} arc={265} aria-label="Spent">
          <CoreText.FinePrintStrong monospacedDigits numberOfLines={1} adjustsFontSizeToFit>
            {Math.round(share * 100)}%
          </CoreText.FinePrintStrong>
        </ProgressRing>
        <ProgressRing size={120} width={7} trackWidth={4} {...countdown} aria-label="Time left">
          <CoreText.Caption numberOfLines={1} adjustsFontSizeToFit>
            30 seconds
          </CoreText.Caption>
        </ProgressRing>
      </CoreRow>
      <CoreView flexDirection="row" flexWrap="wrap" gap={10}>
        <CoreButton.SecondarySmall text="Change" onPress={() => setShare(share > 0.5 ? 0.2 : 0.7)} />
        <CoreButton.SecondarySmall text="Count down" onPress={() => setCountdown({ share: 0, duration: 30 * Time.SECOND })} />
        <CoreButton.SecondarySmall text="Picture" onPress={() => openFullScreenImageViewer({ url: picture })} />
      </CoreView>
      <CoreView flexDirection="row" flexWrap="wrap" gap={20}>
        {[0, 5 * Time.MINUTE, 3 * Time.HOUR, 2 * Time.DAY, 2 * Time.YEAR].map((age) => (
          <RelativeDate key={age} timestamp={Date.now() - age} fontSize={15} />
        ))}
      </CoreView>
      <CoreView height={500}>
        <PhoneNumberInput phoneNumber={phoneNumber} onChange={setPhoneNumber} />
      </CoreView>
    </CoreScrollView>
  );
}
