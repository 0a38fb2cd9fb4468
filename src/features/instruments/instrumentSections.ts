import type { ComponentType } from 'react';
import type { InstrumentCategory } from '@/core/schemas/instrumentCategory';
import {
  DefaultCfdInstrumentScreenSectionsOrder,
  DefaultCryptoInstrumentScreenSectionsOrder,
  DefaultEquityInstrumentScreenSectionsOrder,
  type InstrumentScreenSection,
} from '@/core/schemas/instrumentScreenSections';
import { InstrumentScreenSectionsOrderStorageKey, appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import type { Instrument } from './instrument';

export const InstrumentScreenGap = 40;
/** Of headers, titles, rows and placeholders on an instrument's page. */
export const InstrumentScreenPaddingHorizontal = 15;
/** A longer list leads to a page of its own. */
export const MaxItemsPerInstrumentScreenSection = 3;

/** Draws nothing, and takes no room, when there is nothing to show. */
type SectionComponent = ComponentType<{ instrument: Instrument; /** From where the page was opened. */ sourceUI: string }>;
const components: Partial<Record<InstrumentScreenSection, SectionComponent>> = {};

/** Called in the register file of the feature that the sections belong to, with `lazy` components. */
export const registerInstrumentSections = (added: typeof components): void => void Object.assign(components, added);

export const getInstrumentSectionComponent = (id: InstrumentScreenSection): SectionComponent | undefined => components[id];

const defaults: Record<InstrumentCategory, InstrumentScreenSection[]> = {
  EQUITY: DefaultEquityInstrumentScreenSectionsOrder,
  CFD: DefaultCfdInstrumentScreenSectionsOrder,
  CRYPTO: DefaultCryptoInstrumentScreenSectionsOrder,
};

/** As the customer has put them. Those that came with a later version stand at the end, and those of other categories fall out. */
export function completeSectionsOrder(
  category: InstrumentCategory,
  stored: readonly InstrumentScreenSection[] = [],
): InstrumentScreenSection[] {
  const all = defaults[category];
  const kept = stored.filter((id, index) => all.includes(id) && stored.indexOf(id) === index);
  return kept.length > 0 ? [...kept, ...all.filter((id) => !kept.includes(id))] : all;
}

export function useInstrumentScreenSections({ category }: Pick<Instrument, 'category'>): InstrumentScreenSection[] {
  const stored = useLocalStorageValue(appLocalStorage, InstrumentScreenSectionsOrderStorageKey);
  return completeSectionsOrder(category, stored?.[category]);
}

export const updateInstrumentScreenSectionsOrder = (category: InstrumentCategory, ids: InstrumentScreenSection[]): Promise<void> =>
  appLocalStorage.update(InstrumentScreenSectionsOrderStorageKey, (draft) => {
    draft.value = { ...draft.value, [category]: ids };
  });
