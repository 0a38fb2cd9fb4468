/*
 * Lets the customer drag the sections of an instrument's page into another order. The list shows
 * only sections that have a component; each drop is merged back into the full order, saved for the
 * category and reported through onOrderUpdate. Analytics hears of it once, on unmounting, from a
 * ref that gathers the changes.
 */
import { useEffect, useRef } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { InstrumentScreenSection } from '@/core/schemas/instrumentScreenSections';
import { ReorderItemsDraggableList } from '@/core/ui/components/ReorderItemsDraggableList';
import type { Instrument } from '@/features/instruments/instrument';
import { extractInstrumentBaseLoggingProps } from '@/features/instruments/instrumentFacts';
import {
  getInstrumentSectionComponent,
  updateInstrumentScreenSectionsOrder,
  useInstrumentScreenSections,
} from '@/features/instruments/instrumentSections';

type Props = { instrument: Instrument; onOrderUpdate: () => void };

/** The order holds for all instruments of the category. */
export function ReorderInstrumentSectionsScreenContent({ instrument, onOrderUpdate }: Props) {
  const translate = useTranslate();
  const { category } = instrument;
  const order = useInstrumentScreenSections(instrument);
  // The first render fixes oldOrder, since useRef ignores later initial values. The cleanup holds
  // on to this very object, so update has to change it in place rather than replace it.
  const log = useRef({ oldOrder: order, order, hasChanged: false });
  useEffect(() => {
    const { current } = log;
    return () => {
      // Closing without a drop logs nothing.
      if (!current.hasChanged) return;
      AmplitudeLogger.logEvent('instrument-order-changed', {
        category,
        oldOrder: current.oldOrder.join(','),
        order: current.order.join(','),
        ...extractInstrumentBaseLoggingProps(instrument),
      });
    };
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it closes
  }, []);

  const update = (shown: InstrumentScreenSection[]) => {
    // Those that aren't shown keep their places.
    const next = [...shown];
    // With a, b, c stored and b not shown, dropping c before a gives c, b, a. There is a next one
    // for each shown place as long as the list returns the same ids it was given.
    const all = order.map((id) => (getInstrumentSectionComponent(id) ? next.shift()! : id));
    Object.assign(log.current, { order: all, hasChanged: true });
    void updateInstrumentScreenSectionsOrder(category, all);
    onOrderUpdate();
  };
  return (
    <ReorderItemsDraggableList
      items={order.filter(getInstrumentSectionComponent)}
      keyExtractor={(id) => id}
      getItemTitle={(id) => translate(`instrument.section-name.${id}`) ?? ''}
      onOrderUpdated={update}
    />
  );
}
