/*
 * Base classes for class components: one adds a memo that belongs to the instance, the other also
 * subscribes to AppContext.
 */
import { PureComponent as ReactPureComponent } from 'react';
import { AppContext, type AppContextValue } from './AppContext';
import { createKeyedMemo } from './keyedMemo';

export class PureComponent<Props = object, State = object> extends ReactPureComponent<Props, State> {
  /** Keeps styles and handlers the same from one render to the next. */
  protected readonly useKeyedMemo = createKeyedMemo();
}

/**
 * Only gives `this.context` its type; the class underneath stays the same.
 */
type TypedByContext = new <Props, State>(props: Props) => PureComponent<Props, State> & { context: AppContextValue };

export class PureComponentWithAppContext<Props = object, State = object> extends (PureComponent as TypedByContext)<Props, State> {
  static contextType = AppContext;
}
