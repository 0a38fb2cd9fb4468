import type { ComponentType } from 'react';

type Hooks = Readonly<Record<string, () => unknown>>;
type Values<Used extends Hooks> = { [Name in keyof Used]: ReturnType<Used[Name]> };

/** Gives a component the values of hooks as its properties, for classes, which can't call any. */
export function withHooks<Used extends Hooks, Props extends Values<Used>>(hooks: Used, Component: ComponentType<Props>) {
  return function WithHooks(props: Omit<Props, keyof Used>) {
    const values: Record<string, unknown> = {};
    // oxlint-disable-next-line react/rules-of-hooks -- the same ones in the same order at every render
    for (const [name, useValue] of Object.entries(hooks)) values[name] = useValue();
    return <Component {...({ ...props, ...values } as unknown as Props)} />;
  };
}
