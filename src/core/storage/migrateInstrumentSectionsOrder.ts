/*
 * Carries the saved order of instrument screen sections from one storage key to the next, in two
 * steps. The second reads the key that the first writes, hence the fixed order. A step finds
 * nothing to do when its old key holds no stored value.
 */
import {
  DefaultCfdInstrumentScreenSectionsOrder,
  DefaultCryptoInstrumentScreenSectionsOrder,
  DefaultEquityInstrumentScreenSectionsOrder,
} from '@/core/schemas/instrumentScreenSections';
import { InstrumentScreenSectionsOrderStorageKey, appLocalStorage } from './appLocalStorage';
import { convertLocalStorageEntry } from './localStorageClient';

// Run in this order, once storage is loaded.

export const migrateInstrumentSectionsOrderTo_2025_06_05 = (): Promise<void> =>
  convertLocalStorageEntry(
    appLocalStorage,
    'instrumentScreenSectionsOrder-v-2025-05-22',
    'instrumentScreenSectionsOrder-v-2025-06-05',
    (stored) => ({
      EQUITY: stored?.EQUITY ?? DefaultEquityInstrumentScreenSectionsOrder,
      CFD: stored?.CFD ?? DefaultCfdInstrumentScreenSectionsOrder,
      CRYPTO: DefaultCryptoInstrumentScreenSectionsOrder,
    }),
  );

export const migrateInstrumentSectionsOrderTo_2025_07_24 = (): Promise<void> =>
  convertLocalStorageEntry(
    appLocalStorage,
    'instrumentScreenSectionsOrder-v-2025-06-05',
    InstrumentScreenSectionsOrderStorageKey,
    (stored) => {
      // Copied because the splice below would otherwise change the stored value or the shared
      // default in place.
      const equity = [...(stored?.EQUITY ?? DefaultEquityInstrumentScreenSectionsOrder)];
      // The defaults have it by now.
      if (!equity.includes('spendAndInvest')) {
        // Before 'stats', or at the end without it: ['a', 'stats'] becomes ['a', 'spendAndInvest',
        // 'stats']. A bare -1 would make splice insert before the last section.
        const stats = equity.indexOf('stats');
        equity.splice(stats < 0 ? equity.length : stats, 0, 'spendAndInvest');
      }
      return { ...stored, EQUITY: equity };
    },
  );
