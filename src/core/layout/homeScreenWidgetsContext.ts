import { createContext, useContext } from 'react';

export type HomeScreenWidgetsContextValue = {
  contentMarginHorizontal: number;
  contentMarginTop: number;
  /** The panel with the lists slides over them; otherwise they stand on top of one list. */
  isInInteractiveList: boolean;
  /** Until then widgets show that they load, or nothing. */
  isBaseWidgetsInfoLoaded: boolean;
  /** False while another element of the page says what the account is worth. */
  isValueNamed: boolean;
};

export const HomeScreenWidgetsContext = createContext<HomeScreenWidgetsContextValue>({
  contentMarginHorizontal: 0,
  contentMarginTop: 0,
  isInInteractiveList: false,
  isBaseWidgetsInfoLoaded: false,
  isValueNamed: true,
});

/** For each group of widgets on home. */
export const useHomeScreenWidgetsContext = (): HomeScreenWidgetsContextValue => useContext(HomeScreenWidgetsContext);
