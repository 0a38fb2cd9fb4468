import type { ReactNode } from 'react';

/** Stands around the fields of a log-in. Phones find them by their content types. */
export const CredentialsForm = ({ children }: { children: ReactNode }) => children;
