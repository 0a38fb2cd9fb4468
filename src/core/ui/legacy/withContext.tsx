import type { ComponentType } from 'react';
import { AppContext } from './AppContext';
import { useAppContext } from './useAppContext';

/** Lets the class components inside know theme and language. Once at the root, and again where another theme begins. */
export const withContext =
  () =>
  <Props extends object>(Component: ComponentType<Props>) =>
    function WithContext(props: Props) {
      return (
        <AppContext.Provider value={useAppContext()}>
          <Component {...props} />
        </AppContext.Provider>
      );
    };
