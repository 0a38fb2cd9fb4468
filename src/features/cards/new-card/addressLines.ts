/*
 * Turns an address into at most two lines, the street's and the city's, and leaves out a line that
 * has no parts.
 */
import type { CustomerAddress } from '@/core/schemas/customer';

/**
 * Without the filter, missing parts would leave bare separators.
 */
const join = (parts: readonly (string | undefined)[], separator: string) => parts.filter(Boolean).join(separator);

/** As on an envelope. */
export const getAddressLines = ({ street, addressLine1, addressLine2, building, zipCode, city, state }: CustomerAddress): string[] =>
  [join([street || addressLine1, building, addressLine2], ', '), join([city, state, zipCode], ' ')].filter((line) => line !== '');
