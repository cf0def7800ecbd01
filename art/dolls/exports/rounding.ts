/** A copy of plain data with every number rounded. */
export function rounded<Data>(data: Data, decimals: number): Data {
  const shorten = (_key: string, value: unknown) =>
    typeof value === "number" ? Number(value.toFixed(decimals)) : value;
  return JSON.parse(JSON.stringify(data, shorten));
}
