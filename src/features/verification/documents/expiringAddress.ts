import { appLocalStorage } from '@/core/storage/appLocalStorage';

// Customers of this device whose proof of address had run out when they sent another: they hear of it in other words.

const read = (): readonly string[] => appLocalStorage.get('expiringPoaForCustomerIds') ?? [];

export const getIsAddressExpiring = (uuid: string): boolean => read().includes(uuid);

export function setIsAddressExpiring(uuid: string, isExpiring: boolean): void {
  void appLocalStorage.update('expiringPoaForCustomerIds', (draft) => {
    const others = draft.value?.filter((other) => other !== uuid) ?? [];
    draft.value = isExpiring ? [...others, uuid] : others;
  });
}
