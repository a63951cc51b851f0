/** The named fields of a record, as far as the record has them. */
export function presentFields<Source extends object, Name extends keyof Source>(
  record: Source,
  names: readonly Name[],
): Pick<Source, Name> {
  const present = names.filter((name) => record[name] !== undefined);
  return Object.fromEntries(present.map((name) => [name, record[name]])) as Pick<Source, Name>;
}
