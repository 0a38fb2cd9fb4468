import {
  DefaultCfdInstrumentScreenSectionsOrder,
  DefaultCryptoInstrumentScreenSectionsOrder,
  DefaultEquityInstrumentScreenSectionsOrder,
} from '@/core/schemas/instrumentScreenSections';
import { InstrumentScreenSectionsOrderStorageKey, appLocalStorage } from './appLocalStorage';

// Run in this order, once storage is loaded. Each empties what it read, so that it can run again.

export function migrateInstrumentSectionsOrderTo_2025_06_05(): void {
  const stored = appLocalStorage.get('instrumentScreenSectionsOrder-v-2025-05-22');
  if (!stored) return;
  void appLocalStorage.set('instrumentScreenSectionsOrder-v-2025-06-05', {
    EQUITY: stored.EQUITY ?? DefaultEquityInstrumentScreenSectionsOrder,
    CFD: stored.CFD ?? DefaultCfdInstrumentScreenSectionsOrder,
    CRYPTO: DefaultCryptoInstrumentScreenSectionsOrder,
  });
  void appLocalStorage.resetToDefault('instrumentScreenSectionsOrder-v-2025-05-22');
}

export function migrateInstrumentSectionsOrderTo_2025_07_24(): void {
  const stored = appLocalStorage.get('instrumentScreenSectionsOrder-v-2025-06-05');
  if (!stored) return;
  const equity = [...(stored.EQUITY ?? [])];
  // The defaults have it by now.
  if (!equity.includes('spendAndInvest')) {
    const stats = equity.indexOf('stats');
    equity.splice(stats < 0 ? equity.length : stats, 0, 'spendAndInvest');
  }
  void appLocalStorage.set(InstrumentScreenSectionsOrderStorageKey, { ...stored, EQUITY: equity });
  void appLocalStorage.resetToDefault('instrumentScreenSectionsOrder-v-2025-06-05');
}
