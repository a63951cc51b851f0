/** The authentication client answers with a refusal instead of failing; here it fails with it. */
export function answered<Data>({ data, error }: { data: Data; error: unknown }): Data {
  if (error) throw error;
  return data;
}
