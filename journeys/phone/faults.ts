import { type Props, type View, getText } from './layout';
import type { System } from './nativeModules';

const lengths =
  /^(?:width|height|(?:min|max)(?:Width|Height)|left|right|top|bottom|start|end|flex(?:Grow|Shrink|Basis)?|(?:margin|padding|inset)\w*|(?:row|column)?[gG]ap|border\w*(?:Width|Radius)|fontSize|lineHeight|letterSpacing|opacity|zIndex|elevation)$/;
const values: Record<string, RegExp> = {
  position: /^(?:absolute|relative|static)$/,
  display: /^(?:none|flex|contents)$/,
  overflow: /^(?:visible|hidden|scroll)$/,
  pointerEvents: /^(?:auto|none|box-none|box-only)$/,
  flexWrap: /^(?:wrap|nowrap|wrap-reverse)$/,
};

function isRefused(name: string, value: unknown): boolean {
  if (typeof value !== 'string') return Number.isNaN(value);
  if (/color$/i.test(name)) return true;
  return lengths.test(name) ? !/^(?:-?[\d.]+%|auto)$/.test(value) : !(values[name]?.test(value) ?? true);
}

/** What a browser draws all the same, and a phone refuses, leaves out or draws otherwise. */
export function* findViewFaults({ name, props, ...view }: View, system: System, parent?: View): Generator<string> {
  const place = `${name}#${String(props.testID ?? '')}`;
  if (name === 'RCTRawText' && !/Text$|TextInput/.test(parent?.name ?? ''))
    yield `a text outside of any Text: "${getText({ name, props, ...view })}" in ${parent?.name}#${String(parent?.props.testID ?? '')}`;
  const { flex, flexGrow } = props as { flex?: number; flexGrow?: number };
  // A browser takes what comes last, a phone what says more.
  if (flex && flex > 0 && flexGrow !== undefined && flexGrow !== flex) yield `${place} has flex: ${flex}, but keeps flexGrow: ${flexGrow}`;
  if (system === 'android' && props.incognito) yield `${name} deletes all cookies of the app, the session's among them`;
  for (const [prop, value] of Object.entries(props)) if (isRefused(prop, value)) yield `${place} has ${prop}: ${String(value)}`;
}

type Worklet = { __initData?: { code?: string }; __closure?: unknown[] };

/** Worklets on phones, but not in the library's stand-in for tests. */
const nativeWorklets = /^(?:schedule\w+|runOn\w+|measure|scrollTo|dispatchCommand|setNativeProps|setGestureState|getRelativeCoords)$/;

/**
 * On a phone, animations run in an engine of their own, with copies of whatever they use: what they call has to be a worklet itself.
 * Browsers and tests run all in one engine, where nobody notices.
 */
export function* findWorkletFaults({ __initData: { code = '' } = {}, __closure: closure }: Worklet): Generator<string> {
  const [, variables] = /(?:const|let|var)\s*\[([^\]]*)\]\s*=\s*this\.__closure/.exec(code) ?? [];
  const [, name = ''] = /\(?function (\w+)/.exec(code) ?? [];
  if (!variables || !closure || /^_?reactNative/.test(name)) return;
  const body = code.slice(code.indexOf('this.__closure') + 'this.__closure'.length);
  const isCalled = (pattern: string) => new RegExp(pattern).test(body);
  const isForeign = (value: unknown) => typeof value === 'function' && !('__workletHash' in value);
  for (const [index, variable] of variables.split(',').entries()) {
    const value = closure[index];
    const escaped = variable.replaceAll('$', '\\$');
    const isPassed = isCalled(`\\.(?:map|forEach|filter|some|every|find|reduce|sort)\\(${escaped}\\b`);
    if (isForeign(value) && !nativeWorklets.test(variable) && (isPassed || isCalled(`(?<![\\w$.])${escaped}(?:\\?\\.)?\\(`)))
      yield `worklet ${name} calls ${variable}, which is none`;
    if (typeof value !== 'object' || value === null || Array.isArray(value) || '_isReanimatedSharedValue' in value) continue;
    for (const [, member = ''] of body.matchAll(new RegExp(`(?<![\\w$.])${escaped}\\??\\.(\\w+)(?:\\?\\.)?\\(`, 'g')))
      if (Object.hasOwn(value, member) && isForeign((value as Props)[member]))
        yield `worklet ${name} calls ${variable}.${member}, which is none`;
  }
}
