/** What an owner needs from the carrier that a number leaves, and where to get it. */
export type PortCarrier = {
  /**
   * The name shown to the owner, not the key under which the service is stored.
   */
  name: string;
  /**
   * Instructions for finding the account number, never the number itself.
   */
  account: string;
  /**
   * Instructions for getting the transfer PIN, which differs from service to service in where it
   * is made and how long it lasts.
   */
  pin: string;
  /**
   * How to lift the carrier's own lock on the number, which is separate from the PIN: a number can
   * have a valid PIN and still be locked.
   */
  unlock: string;
  /** Fees and exceptions. */
  note: string;
  /** The carrier's own instructions. */
  url?: string;
};

/**
 * Kept outside the map because it serves twice: as the last entry that an owner can choose, and as
 * the answer for a key that the map doesn't hold. It has no url, so whoever shows a link must
 * allow for none.
 */
const other: PortCarrier = {
  name: 'Another service or plan',
  account:
    'Find your port-out account number on a recent bill or in the current carrier’s account. Ask the carrier if it differs from your phone number.',
  pin: 'Request the transfer PIN or port-out passcode for your plan. It is usually different from your login password or phone unlock code.',
  unlock:
    'Ask your carrier to remove any number-transfer lock or port-out protection. Confirm the account name, service address and billing ZIP exactly as recorded.',
  note: 'Your carrier can confirm its fees, PIN expiry and prepaid or business requirements. Keep the number and service active until Zandle confirms completion.',
};

/**
 * The keys are the values that detectPortCarrier returns and that an order carries as its
 * carrierService, so renaming one would turn stored orders to the general advice. Entries keep the
 * order written here, with the general one last. Being a Map, it finds nothing under inherited
 * names such as "constructor", which a plain object would.
 */
export const portCarriers: ReadonlyMap<string, PortCarrier> = new Map(
  Object.entries({
    'google-voice': {
      name: 'Google Voice',
      account: 'Use the 10-digit Google Voice number you are moving as the account number.',
      pin: 'Use your Google Voice voicemail PIN, not your Google password. Set it at voice.google.com → Settings → Account → Voicemail → Call to listen → Save.',
      unlock:
        'On a computer: Google Voice → Settings → Account → your number → Unlock. Confirm ‘Number unlocked’. Do not delete the number.',
      note: '$3 to unlock, waived if you originally ported this number into Google Voice. Work or school accounts need their administrator.',
      url: 'https://support.google.com/voice/answer/1065667',
    },
    't-mobile': {
      name: 'T-Mobile',
      account: 'Find the account number in T-Life → Account, your online account, or your bill.',
      pin: 'For a monthly plan, the primary holder uses T-Life → Account → gear → Permission & controls → Transfer PIN → Create PIN. Use the active T-Mobile device and mobile network, with Wi-Fi off.',
      unlock:
        'Turn off Port Out Protection for the number in your T-Mobile account. This is separate from unlocking your device.',
      note: 'Prepaid uses a Temporary Port Out PIN flow. Follow T-Mobile’s instructions for your plan; business accounts may use different steps.',
      url: 'https://www.t-mobile.com/support/account/transfer-your-phone-number',
    },
    att: {
      name: 'AT&T',
      account: 'Use the wireless account number from your current bill or AT&T account.',
      pin: 'In your online profile: Settings → Transfer phone number → Request new PIN. Or dial *PORT from the AT&T line. The Number Transfer PIN expires in 4 days (14 for business).',
      unlock:
        'If Wireless Account Lock is on, open the AT&T app on an active account device → person icon → Wireless account lock → Unlock the account.',
      note: 'No charge to request the transfer PIN. AT&T Prepaid does not use a Number Transfer PIN; check its account-specific port-out requirements.',
      url: 'https://www.att.com/support/article/wireless/KM1447526/',
    },
    verizon: {
      name: 'Verizon',
      account: 'Find the account number at the top of your bill or My Verizon → Profile.',
      pin: 'For a standard monthly plan, an Account Owner or Manager opens My Verizon → Create Your Number Transfer PIN → Generate PIN, or dials #PORT from the number. The PIN lasts 7 days.',
      unlock:
        'My Verizon → Security → Number Lock → Off for this number → security code → Save Changes. Number Lock is separate from SIM protection.',
      note: 'No specific port-out fee. Device balances or promotional charges can still apply. Prepaid and business accounts may need different instructions.',
      url: 'https://www.verizon.com/support/port-out-faqs/',
    },
    other,
  }),
);

export function portCarrier(key: string): PortCarrier {
  // An order may hold a service that isn't listed, or an empty one; both get the general
  // instructions, so callers needn't handle a missing entry.
  return portCarriers.get(key) ?? other;
}

/** Networks go by several names, former ones among them. */
const networkNames = [
  [/google\s*voice/i, 'google-voice'],
  [/t[ -]?mobile/i, 't-mobile'],
  [/at&t|\batt\b|cingular/i, 'att'],
  [/verizon|cellco/i, 'verizon'],
] as const;

/**
 * Takes a network's name as it is reported and gives a key of portCarriers. The first pattern that
 * matches wins, and a name that matches none, the empty one included, gives "other". "Cellco
 * Partnership" gives "verizon" and "Cingular Wireless" gives "att".
 */
export function detectPortCarrier(name: string): string {
  // The patterns match anywhere in the name, so "att" needs its word boundaries: "ATT Mobility" is
  // found, while "Matt Telecom" stays "other". They have no global flag, so repeated tests start
  // from the beginning each time.
  return networkNames.find(([pattern]) => pattern.test(name))?.[1] ?? 'other';
}
