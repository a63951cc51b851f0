/** What the app asks of the sign-in kit that Google makes for phones. */
export type GoogleSignInKit = {
  /** Fails without Google Play services, after the owner was offered to update them. */
  requirePlayServices(): Promise<void>;
  configure(webClientId: string): void;
  /** The next sign-in lets the owner choose the account again. */
  signOut(): Promise<void>;
  /** Nothing when the owner closed the chooser. */
  signIn(): Promise<{ userId: string; idToken?: string | null } | null>;
};

/** No build carries the kit: sign-in goes through the browser. */
export const googleSignInKit: GoogleSignInKit | undefined = undefined;
