/** The caller's properties win over the preset's, unless they are undefined. */
export function overPreset<Preset extends object, Props extends object>(preset: Preset, props: Props): Preset & Props {
  const merged = { ...preset } as Record<string, unknown>;
  for (const [name, value] of Object.entries(props)) if (value !== undefined) merged[name] = value;
  return merged as Preset & Props;
}
