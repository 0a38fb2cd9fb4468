import type { ReactNode } from 'react';

/** Password managers look for a form. Its own way of sending would load the page anew. */
export const CredentialsForm = ({ children }: { children: ReactNode }) => (
  <form noValidate onSubmit={(event) => event.preventDefault()} style={{ display: 'contents' }}>
    {children}
  </form>
);
