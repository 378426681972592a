export function showOperatorsMessage(body: string): void {
  alert(body);
}
