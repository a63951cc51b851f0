/*
 * Holds the texts for choosing a kind of account and builds the sentences that depend on its name.
 * Each sentence takes the trimmed name, or words for the kind while that is blank: ' Shop ' gives
 * 'Create Shop', and a blank family gives 'Create family'.
 */
import type { WorkspaceKind } from '@/domain';
import type { GlyphName } from '@/ui';

export const accountKinds: Record<
  WorkspaceKind,
  { title: string; detail: string; glyph: GlyphName; placeholder: string }
> = {
  family: {
    title: 'Family',
    detail: 'A home line for the household.',
    glyph: 'family_restroom',
    placeholder: 'Family name',
  },
  business: {
    title: 'Business',
    detail: 'A main line, and numbers you can assign.',
    glyph: 'storefront',
    placeholder: 'Business name',
  },
};

/** How a call for the account will look, while its name is being typed. */
export function callPreview(name: string, kind: string): { title: string; footnote: string } {
  return {
    title: `Caller · ${name.trim() || `Your ${kindWord(kind)}`}`,
    footnote: `Calls for ${inSentence(name, kind)} show its name after the caller's, so you know which account a call is for.`,
  };
}

export function createLabel(name: string, kind: string): string {
  return `Create ${name.trim() || kindWord(kind)}`;
}

export function newAccountPrivacy(name: string, kind: string): string {
  return `People in ${inSentence(name, kind)} never see your Personal calls, texts, contacts or numbers. You'll be its owner.`;
}

/**
 * `kind` is any string here, and whatever isn't 'family' reads as a business.
 */
const kindWord = (kind: string) => (kind === 'family' ? 'family' : 'business');
/**
 * The kind needs 'your' before it inside a sentence; a typed name stands alone.
 */
const inSentence = (name: string, kind: string) => name.trim() || `your ${kindWord(kind)}`;
