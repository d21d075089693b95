/** Where the bounds cross, `most` holds. */
export const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);

export const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);
