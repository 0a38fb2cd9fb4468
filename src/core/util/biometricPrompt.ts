let isBiometricsOn = false;

/** The system's prompt takes the app out of focus, though what it asks for belongs to the app. */
export function setIsBiometricsOn(isOn: boolean): void {
  isBiometricsOn = isOn;
}

export const biometricsAwareIsAppFocusedProvider = (state: string): boolean =>
  state === 'active' || (state === 'inactive' && isBiometricsOn);
