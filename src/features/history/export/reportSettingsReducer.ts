/** By record type, whether it goes into the file. */
export type ReportSettings = Readonly<Record<string, boolean>>;
type Action = { type: 'toggle'; payload: string };

export const reportSettingsReducer = (settings: ReportSettings, action: Action): ReportSettings =>
  action.type === 'toggle' ? { ...settings, [action.payload]: !settings[action.payload] } : settings;
