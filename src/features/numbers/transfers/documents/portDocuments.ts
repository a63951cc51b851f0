import { deleteCachedFiles, pickFile, previewFile } from '@/platform/files';
import type { PortDocument } from '@/workspace';

const LARGEST_DOCUMENT_BYTES = 512 * 1024;
const FORM_PREFIX = 'Zandle-transfer-authorization-';

const extensions = new Map([
  ['application/pdf', 'pdf'],
  ['image/png', 'png'],
  ['image/jpeg', 'jpg'],
]);

/** The name under which a picked file is sent; throws for one that the carrier wouldn't take. */
export function portDocumentName(name: string, size?: number, type?: string): string {
  const declared = type?.toLowerCase();
  const extension =
    declared && declared !== 'application/octet-stream'
      ? extensions.get(declared)
      : /\.(pdf|png|jpe?g)$/i.exec(name)?.[1]?.toLowerCase();
  if (!extension) throw new Error('Choose a PDF, PNG or JPEG copy of your signed document.');
  const fits = size !== undefined && size > 0 && size <= LARGEST_DOCUMENT_BYTES;
  if (!fits) throw new Error('Choose a clear document smaller than 512 KB.');
  return `Zandle-transfer-document.${extension}`;
}

/** Null when the owner picks none. A file that is refused is never read. */
export async function choosePortDocument(): Promise<Omit<PortDocument, 'kind'> | null> {
  try {
    const picked = await pickFile();
    if (!picked) return null;
    const filename = portDocumentName(picked.name, picked.size, picked.type);
    return { filename, file: await picked.readBase64() };
  } catch (failure) {
    if (/cancell?ed/i.test(String(Object(failure).message))) return null;
    throw failure;
  }
}

/** Shows the form to sign in the phone's PDF reader. */
export async function openPortAuthorization({ file }: { file: string }): Promise<void> {
  const name = `${FORM_PREFIX}${Date.now()}.pdf`;
  if (await previewFile({ name, type: 'application/pdf', base64: file })) return;
  throw new Error('Install a PDF reader to save and sign the authorization form, then try again.');
}

/** The forms hold the owner's name and number, and leave the device with the account. */
export function forgetPortAuthorizations(): void {
  deleteCachedFiles(FORM_PREFIX);
}
