/** What the service and the app agree on for sessions and texted one-time codes, for sign-in and for proving a cell alike. */
export const vizezAuthenticationContract = {
  basePath: '/api/auth',
  cookiePrefix: 'vizez-app',
  otpLength: 6,
  otpExpiresInSeconds: 300,
  otpAllowedAttempts: 3,
  otpResendCooldownSeconds: 30,
} as const;
