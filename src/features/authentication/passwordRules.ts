export const MinPasswordLength = 8;
export const MaxPasswordLength = 70;

/** What the service asks of a new password, told one by one while it is typed. */
export const passwordRules = {
  length: (password: string): boolean => password.length >= MinPasswordLength,
  'lower-case': (password: string): boolean => /\p{Ll}/u.test(password),
  'upper-case': (password: string): boolean => /\p{Lu}/u.test(password),
  digit: (password: string): boolean => /\d/.test(password),
};

export const isAcceptablePassword = (password: string): boolean =>
  password.length <= MaxPasswordLength && Object.values(passwordRules).every((isMet) => isMet(password));
