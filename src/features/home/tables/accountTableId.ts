import { useAccountId } from '@/store/customer/customer';

/** Each account's table keeps its own columns and order. */
export const useAccountTableId = (id: string): string => `${id}-${useAccountId() ?? 0}`;
